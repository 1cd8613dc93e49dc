import { type ComponentProps, useEffect, useRef } from "react";
import {
  NavigationContainer as PlainContainer,
  type NavigationContainerRefWithCurrent,
} from "expo-router/react-navigation";

import { Analytics } from "@tarvik/analytics/analytics";
import { Datadog } from "@tarvik/datadog/datadog";

/** The storage key under which an app may keep its navigation state. */
export const NAVIGATION_PERSISTENCE_KEY = "NAVIGATION_STATE";

type PlainProps = ComponentProps<typeof PlainContainer>;

type ContainerRef = NavigationContainerRefWithCurrent<any>;

interface NavigationContainerProps extends Pick<PlainProps, "linking" | "theme" | "children"> {
  navigationRef: ContainerRef;
  onReady?: (screen: { name?: string; params?: object }) => void;
  appName?: string;
}

/**
 * For apps without file-based routes: a navigation container that sends an event for each new
 * screen.
 */
export function NavigationContainer({
  navigationRef,
  onReady,
  linking,
  theme,
  children,
}: NavigationContainerProps) {
  const screenName = useRef<string | undefined>(undefined);

  useEffect(() => {
    log("mounted", navigationRef);
    return () => log("unmounted", navigationRef);
  }, [navigationRef]);

  function start() {
    log("ready", navigationRef);
    if (!navigationRef.current) return;
    const { name, params } = navigationRef.current.getCurrentRoute() ?? {};
    screenName.current = name;
    if (name) Analytics.screen(name);
    onReady?.({ name, params });
    Datadog.registerNavigationContainer(navigationRef, screenName);
  }

  function trackScreen() {
    if (!navigationRef.current || !screenName.current) return;
    const previous = screenName.current;
    const name = navigationRef.current.getCurrentRoute()?.name;
    screenName.current = name;
    if (name && name !== previous) Analytics.screen(name);
  }

  return (
    <PlainContainer
      ref={navigationRef}
      documentTitle={{ enabled: false }}
      linking={linking}
      onReady={start}
      onStateChange={trackScreen}
      theme={theme}
    >
      {children}
    </PlainContainer>
  );
}

function log(event: string, { current }: ContainerRef) {
  const name = current?.getCurrentRoute()?.name;
  Datadog.logger.info(`[NavigationContainer] ${event}`, { name });
}
