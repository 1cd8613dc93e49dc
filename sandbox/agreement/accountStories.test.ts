import { playAccounts } from "./accountStory";
import { happensOften, testStories } from "./testStories";

testStories({
  name: "ACCOUNT",
  title: "each account, card, booking and mail belongs to whoever made it, also on a shared device",
  usually: 300,
  msEach: 100,
  play: playAccounts,
  check: happensOften(0.2),
});
