function getDeviceWidthType(width: number) {
  if (width < 768) return "Mobile";
  return width < 1024 ? "Tablet" : "Desktop";
}

/** For browsers: the device as events describe it. */
export function getPlatformProperties(appName: string) {
  const { screen, innerHeight, innerWidth } = window;
  return {
    app_name: appName,
    screenHeight: screen.height,
    screenWidth: screen.width,
    screenType: getDeviceWidthType(screen.width),
    windowHeight: innerHeight,
    windowWidth: innerWidth,
  };
}
