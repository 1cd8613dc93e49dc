import { type ComponentType, lazy, Suspense, useEffect } from "react";

type Load<Props> = () => Promise<{ default: ComponentType<Props> }>;

interface Options {
  /**
   * Screens that people are likely to open next. Their code is loaded as soon as this screen shows.
   */
  getNextScreens?: () => { preload: () => unknown }[];
  LoaderComponent?: ComponentType;
}

export function lazyWithPreload<Props extends object>(
  load: Load<Props>,
  { getNextScreens, LoaderComponent }: Options = {},
) {
  // A lazy component has the props of the component that it loads, but its type doesn't say so.
  const Screen = lazy(load) as unknown as ComponentType<Props>;

  function LazyScreen(props: Props) {
    useEffect(() => {
      for (const { preload } of getNextScreens?.() ?? []) preload();
    }, []);
    return (
      <Suspense fallback={LoaderComponent ? <LoaderComponent /> : null}>
        <Screen {...props} />
      </Suspense>
    );
  }
  return Object.assign(LazyScreen, { preload: load });
}
