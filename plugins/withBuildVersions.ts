import {
  withGradleProperties,
  withProjectBuildGradle,
  type ConfigPlugin,
} from "expo/config-plugins";

// What the card reader's SDK asks for. Expo's compiler plugin exists for few versions of Kotlin
// only; the SDK's maker names this one as serving both.
const MIN_SDK = "26";
export const KOTLIN = "2.2.0";

const versions = { "android.minSdkVersion": MIN_SDK, "android.kotlinVersion": KOTLIN };

const withVersionProperties: ConfigPlugin = (config) =>
  withGradleProperties(config, (given) => {
    const others = given.modResults.filter((item) => !("key" in item && item.key in versions));
    const own = Object.entries(versions).map(
      ([key, value]) => ({ type: "property", key, value }) as const,
    );
    given.modResults = [...others, ...own];
    return given;
  });

/** The property alone picks the version of Kotlin's libraries, not that of the compiler. */
const withCompiler: ConfigPlugin = (config) =>
  withProjectBuildGradle(config, (given) => {
    const { contents } = given.modResults;
    const compiler = /(org\.jetbrains\.kotlin:kotlin-gradle-plugin)(:[\d.]+)?'/;
    if (!compiler.test(contents)) throw new Error("build.gradle names no Kotlin compiler");
    given.modResults.contents = contents.replace(compiler, `$1:${KOTLIN}'`);
    return given;
  });

const withBuildVersions: ConfigPlugin = (config) => withCompiler(withVersionProperties(config));

export default withBuildVersions;
