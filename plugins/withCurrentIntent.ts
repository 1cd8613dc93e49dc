import { CodeGenerator, withMainActivity, type ConfigPlugin } from "expo/config-plugins";

/**
 * A link that is tapped while the app is open arrives as a new intent. The attribution SDK reads
 * the activity's own, which would still be the one that started the app.
 */
const keepNewIntent = {
  tag: "current-intent",
  anchor: /class MainActivity : ReactActivity\(\) \{/,
  newSrc: `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`,
};

/**
 * An app that has ended is opened from the recent apps with the link that it followed long ago: by
 * a new activity with a flag, or by the old one with its state. That one the system has ended by
 * itself, while its owner looked at another app: the scripts know the page that was open then.
 */
const forgetOldLink = {
  tag: "forget-old-link",
  anchor: /override fun onCreate\(savedInstanceState: Bundle\?\) \{/,
  newSrc: `    val history = android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY
    if (savedInstanceState != null || intent.flags and history != 0) intent.data = null
    if (savedInstanceState != null) {
      intent.setAction(android.content.Intent.ACTION_VIEW)
      intent.data = android.net.Uri.parse("tarvik:///last-page")
    }`,
};

const withCurrentIntent: ConfigPlugin = (config) =>
  withMainActivity(config, (given) => {
    for (const addition of [keepNewIntent, forgetOldLink]) {
      const src = given.modResults.contents;
      given.modResults.contents = CodeGenerator.mergeContents({
        src,
        offset: 1,
        comment: "//",
        ...addition,
      }).contents;
    }
    return given;
  });

export default withCurrentIntent;
