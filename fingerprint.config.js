// What a release is called, and how scripts are started here, changes nothing in its native half.
module.exports = {
  sourceSkips: ["ExpoConfigVersions", "PackageJsonScriptsAll", "GitIgnore"],
};
