if (process.env.EXPO_OS === "web") {
  // In a task of its own: between reading the scripts and running them, the page hears its visitor.
  setTimeout(() => {
    require("./shell/firstRoutes");
    require("expo-router/entry");
  });
} else {
  require("./shell/firstRoutes");
  require("expo-router/entry");
}
