if (process.env.EXPO_OS === "web") {
  require("./shell/firstSight");
  require("./shell/firstRoutes");
  // Start the app in a task of its own, and draw it in small steps. In between, the page can react.
  setTimeout(() => require("react").startTransition(() => require("expo-router/entry")));
} else {
  require("./shell/firstRoutes");
  require("expo-router/entry");
}
