if (process.env.EXPO_OS === "web") {
  require("./shell/firstSight");
  require("./shell/firstRoutes");
  // In a task of its own, and drawn in small steps: between them the page hears its visitor.
  setTimeout(() => require("react").startTransition(() => require("expo-router/entry")));
} else {
  require("./shell/firstRoutes");
  require("expo-router/entry");
}
