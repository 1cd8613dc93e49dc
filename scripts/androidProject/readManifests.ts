import { execFileSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";

import { XML } from "expo/config-plugins";

import type { Element, Manifest } from "./mergeManifests";

interface Library {
  name: string;
  folder: string;
}

const manifestPath = "src/main/AndroidManifest.xml";

export async function parseManifest(source: string, text: string): Promise<Manifest> {
  const { manifest } = (await XML.parseXMLAsync(text)) as unknown as { manifest: Element };
  return { source, root: manifest || {} };
}

const readManifest = (source: string, file: string) =>
  parseManifest(source, readFileSync(file, "utf8"));

/** Finds the libraries that Gradle will build into the app, with the same tool as Gradle. */
export function findLibraries(project: string): Library[] {
  const ask = (command: string) => {
    const tool = join(project, "node_modules/.bin/expo-modules-autolinking");
    const options = { cwd: project, maxBuffer: 1e8 };
    const answer = execFileSync(tool, [command, "--platform", "android", "--json"], options);
    return JSON.parse(String(answer)) as unknown;
  };
  const react = ask("react-native-config") as {
    dependencies: Record<string, { platforms: { android?: { sourceDir: string } } }>;
  };
  const expo = ask("resolve") as {
    modules: { packageName: string; projects: { sourceDir: string }[] }[];
  };
  return [
    ...Object.entries(react.dependencies).flatMap(([name, { platforms }]) =>
      platforms.android ? { name, folder: platforms.android.sourceDir } : [],
    ),
    ...expo.modules.flatMap(({ packageName: name, projects }) =>
      projects.map(({ sourceDir: folder }) => ({ name, folder })),
    ),
  ];
}

export const readAppManifest = (project: string) =>
  readManifest("the app", join(project, "android/app", manifestPath));

export function readLibraryManifests(libraries: Library[]) {
  const files = libraries.map(({ name, folder }) => ({ name, file: join(folder, manifestPath) }));
  return Promise.all(
    files.filter(({ file }) => existsSync(file)).map(({ name, file }) => readManifest(name, file)),
  );
}

/** The oldest Android version that a library runs on. 0 if the app decides. */
export function readMinSdk({ folder }: Library) {
  const file = join(folder, "build.gradle");
  const text = existsSync(file) ? readFileSync(file, "utf8") : "";
  return Number(/\bminSdk(?:Version)?[ =]+(\d+)/.exec(text)?.[1] ?? 0);
}
