import { CodeGenerator, withMainActivity, type ConfigPlugin } from "expo/config-plugins";

const keepNewIntent = `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`;

/**
 * A link that is tapped while the app is open arrives as a new intent. The attribution SDK reads
 * the activity's own, which would still be the one that started the app.
 */
const withCurrentIntent: ConfigPlugin = (config) =>
  withMainActivity(config, (given) => {
    given.modResults.contents = CodeGenerator.mergeContents({
      src: given.modResults.contents,
      newSrc: keepNewIntent,
      tag: "current-intent",
      anchor: /class MainActivity : ReactActivity\(\) \{/,
      offset: 1,
      comment: "//",
    }).contents;
    return given;
  });

export default withCurrentIntent;
