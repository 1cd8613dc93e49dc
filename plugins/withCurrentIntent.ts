import { CodeGenerator, withMainActivity, type ConfigPlugin } from "expo/config-plugins";

/**
 * If a link is tapped while the app is open, it arrives as a new intent. The attribution SDK only
 * reads the activity's own intent. Without this, that would still be the one that started the app.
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
 * If the app has ended and people open it from the list of recent apps, Android repeats the link
 * that had opened it long ago. This drops that link. A saved state means that the system had ended
 * the app while another one was in front. Then the app opens the page that was open before.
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
