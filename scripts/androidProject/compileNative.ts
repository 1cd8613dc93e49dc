import { execFileSync, spawnSync } from "node:child_process";
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";

import { KOTLIN } from "../../plugins/withBuildVersions";

const root = join(__dirname, "../..");
export const signatures = join(__dirname, "signatures");
const build = join(root, "build/native");

export const hasJava = () => spawnSync("java", ["-version"]).status === 0;

/**
 * Downloads the version of the compiler that Gradle uses. It is no dependency of the project, since
 * its 78 MB serve only this check.
 */
function fetchCompiler() {
  const folder = join(root, "build/kotlin", KOTLIN);
  // npm writes this file last, so if it exists, the installation is complete.
  if (!existsSync(join(folder, "node_modules/.package-lock.json"))) {
    console.log(`Fetching the Kotlin compiler ${KOTLIN} (78 MB) ...`);
    mkdirSync(folder, { recursive: true });
    const args = ["install", "--prefix", folder, "--no-save", "--loglevel=error"];
    const shell = process.platform === "win32";
    execFileSync("npm", [...args, `kotlin-compiler@${KOTLIN}`], { shell });
  }
  return join(folder, "node_modules/kotlin-compiler/lib/*");
}

/**
 * Writes what one library offers as source files for the compiler. Each `package` line in the
 * library's text file begins a new source file. If the line ends with ";", that file is Java, else
 * Kotlin.
 */
function writeSignatures(library: string) {
  const file = join(signatures, `${library}.txt`);
  if (!existsSync(file)) throw new Error(`Nothing tells what ${library} offers: ${file}`);
  return readFileSync(file, "utf8")
    .split(/^(?=package )/m)
    .map((text, index) => {
      const [, packageName = "", end] = /^package ([\w.]+)(;?)/.exec(text) ?? [];
      const folder = join(build, "signatures", ...packageName.split("."));
      const javaClass = end && /\b(?:class|interface) (\w+)/.exec(text)?.[1];
      const path = join(folder, javaClass ? `${javaClass}.java` : `${library}${index}.kt`);
      mkdirSync(folder, { recursive: true });
      writeFileSync(path, text);
      return path;
    });
}

/** Compiles the sources with only these libraries. Returns the errors, or "" if there are none. */
export function compile(sources: string[], libraries: string[]) {
  rmSync(build, { recursive: true, force: true });
  const files = [...sources, ...["android", ...libraries].flatMap(writeSignatures)];
  const compiler = "org.jetbrains.kotlin.cli.jvm.K2JVMCompiler";
  const args = [
    "-cp",
    fetchCompiler(),
    compiler,
    "-nowarn",
    "-d",
    join(build, "classes"),
    ...files,
  ];
  const { status, stderr } = spawnSync("java", args, { encoding: "utf8" });
  return status === 0 ? "" : stderr || `The compiler ended with ${status}`;
}
