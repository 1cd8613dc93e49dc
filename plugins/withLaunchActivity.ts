import {
  AndroidConfig,
  CodeGenerator,
  withAndroidManifest,
  withDangerousMod,
  withMainActivity,
  type ConfigPlugin,
} from "expo/config-plugins";
import { writeFileSync } from "node:fs";
import { dirname, join } from "node:path";

const { getMainActivityOrThrow, getMainApplicationOrThrow } = AndroidConfig.Manifest;

const launchActivity = (packageName: string) => `package ${packageName}

import android.app.Activity
import android.content.Intent
import android.os.Bundle
import expo.modules.notifications.notifications.NotificationManager

/**
 * The app's icon opens this activity. If it opened the main activity instead, Android would close
 * what is above that, such as the bank's page. This way, a running app comes back as it was left.
 */
class LaunchActivity : Activity() {
  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    val extras = intent.extras
    if (isTaskRoot) {
      startActivity(Intent(this, MainActivity::class.java).putExtras(intent))
    } else if (extras?.containsKey("google.message_id") == true) {
      // A push message opens the app like its icon, with its content as extras.
      NotificationManager.onNotificationResponseFromExtras(extras)
    }
    finish()
  }
}
`;

const withActivityFile: ConfigPlugin = (config) =>
  withDangerousMod(config, [
    "android",
    async (given) => {
      const { path } = await AndroidConfig.Paths.getMainActivityAsync(given.modRequest.projectRoot);
      const packageName = AndroidConfig.Package.getPackage(given);
      if (!packageName) throw new Error("The app has no Android package");
      writeFileSync(join(dirname(path), "LaunchActivity.kt"), launchActivity(packageName));
      return given;
    },
  ]);

const withLauncherFilter: ConfigPlugin = (config) =>
  withAndroidManifest(config, (given) => {
    const activities = getMainApplicationOrThrow(given.modResults).activity ?? [];
    // The project was made before, and is only brought up to date.
    if (activities.some(({ $ }) => $["android:name"] === ".LaunchActivity")) return given;
    const main = getMainActivityOrThrow(given.modResults);
    const filters = main["intent-filter"] ?? [];
    const launcher = filters.filter(({ category }) =>
      category?.some(({ $ }) => $["android:name"] === "android.intent.category.LAUNCHER"),
    );
    if (!launcher.length) throw new Error("The main activity is no longer what the icon opens");
    main["intent-filter"] = filters.filter((filter) => !launcher.includes(filter));
    activities.push({
      $: {
        "android:name": ".LaunchActivity",
        "android:exported": "true",
        "android:theme": "@style/Theme.App.SplashScreen",
      },
      "intent-filter": launcher,
    });
    return given;
  });

/** Back would end the main activity, because the icon doesn't open it directly. Keep it instead. */
const withAppKeptOnBack: ConfigPlugin = (config) =>
  withMainActivity(config, (given) => {
    given.modResults.contents = CodeGenerator.mergeContents({
      src: given.modResults.contents,
      newSrc: "    if (moveTaskToBack(false)) return",
      tag: "kept-on-back",
      anchor: /override fun invokeDefaultOnBackPressed\(\) \{/,
      offset: 1,
      comment: "//",
    }).contents;
    return given;
  });

const withLaunchActivity: ConfigPlugin = (config) =>
  withAppKeptOnBack(withLauncherFilter(withActivityFile(config)));

export default withLaunchActivity;
