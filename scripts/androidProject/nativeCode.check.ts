import assert from "node:assert/strict";
import { existsSync, readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { test } from "node:test";

import { compile, hasJava, signatures } from "./compileNative";
import { makeProject } from "./makeProject";

const root = join(__dirname, "../..");
const skip = hasJava() ? false : "there is no Java here to run the Kotlin compiler";

const findFiles = (folder: string, ending: RegExp) =>
  readdirSync(folder, { recursive: true, encoding: "utf8" })
    .filter((file) => ending.test(file))
    .map((file) => join(folder, file));

/** The libraries that a module may use: Expo's core always, and those in its `build.gradle`. */
function readDependencies(module: string) {
  const gradle = readFileSync(join(module, "build.gradle"), "utf8");
  const named = gradle.matchAll(/^\s*(?:api|implementation)\s*\(?['"]([\w.-]+):([\w.-]+):/gm);
  return ["expo-modules-core", ...[...named].map(([, group, name]) => `${group}.${name}`)];
}

for (const name of readdirSync(join(root, "modules"))) {
  test(`the native module ${name} compiles with the libraries that it names`, { skip }, () => {
    const module = join(root, "modules", name, "android");
    assert.equal(compile(findFiles(join(module, "src"), /\.kt$/), readDependencies(module)), "");
  });
}

const openLibraries = readdirSync(signatures, { recursive: true, encoding: "utf8" })
  .filter((file) => file.endsWith(".txt"))
  .map((file) => file.replace(/\.txt$/, ""))
  .filter((name) => existsSync(join(root, "node_modules", name)));

test("the app's own code in its generated project compiles", { skip }, () => {
  const sources = findFiles(join(makeProject({}), "android/app/src"), /\.kt$/);
  // The application, its two activities, and the service that receives the messenger's pushes.
  assert.equal(sources.length, 4);
  const closed = ["androidx.activity.activity", "com.google.firebase.messaging"];
  assert.equal(compile(sources, ["app", ...closed, ...openLibraries]), "");
});

test(
  "the library for monitoring compiles with React Native's own class for modules",
  { skip },
  () => {
    const sources = [
      "@datadog/mobile-react-native/android/src/newarch/kotlin/com/datadog/reactnative/DdSdk.kt",
      "react-native/ReactAndroid/src/main/java/com/facebook/react/bridge/ReactContextBaseJavaModule.kt",
    ].map((file) => join(root, "node_modules", file));
    const needed = ["androidx.activity.activity", "androidx.annotation", "react-native"];
    assert.equal(compile(sources, [...needed, "com.datadog.reactnative"]), "");
  },
);

test("the libraries offer what they are said to offer", () => {
  const bare = (text: string) => text.replace(/@\w+(\(.*?\))?|\bpublic\b|\s|,(?=\s*\))/g, "");
  for (const library of openLibraries) {
    const folder = join(
      root,
      "node_modules",
      library,
      library === "react-native" ? "ReactAndroid" : "android",
    );
    const sources = findFiles(join(folder, "src"), /\.(kt|java)$/);
    const code = bare(sources.map((file) => readFileSync(file, "utf8")).join("\n"));
    const said = readFileSync(join(signatures, `${library}.txt`), "utf8");
    const members = said.match(/^.*(?:\bfun |\bva[lr] |\w\().*$/gm) ?? [];
    const missing = members.filter(
      (line) => !code.includes(bare(line.replace(/( get\(\))? = TODO\(\)|\s*\{.*\}$|,$/g, ""))),
    );
    assert.deepEqual(missing, [], library);
  }
});
