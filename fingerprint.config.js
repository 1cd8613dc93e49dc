// These don't change a release's native half: its version, npm's scripts and git's ignored files.
module.exports = {
  sourceSkips: ["ExpoConfigVersions", "PackageJsonScriptsAll", "GitIgnore"],
};
