import { type ComponentType, lazy, Suspense, useEffect } from "react";

type Load<Props> = () => Promise<{ default: ComponentType<Props> }>;

interface Options {
  /** Likely to be opened next: their code loads while this screen is read. */
  getNextScreens?: () => { preload: () => unknown }[];
  LoaderComponent?: ComponentType;
}

export function lazyWithPreload<Props extends object>(
  load: Load<Props>,
  { getNextScreens, LoaderComponent }: Options = {},
) {
  // The props of a lazy component are those of what it loads, which its type can't tell.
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
