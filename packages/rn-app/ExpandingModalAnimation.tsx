import { type ReactNode, type RefObject, useMemo, useState } from "react";
import { Animated, type View } from "react-native";

import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

import { startAll } from "./startAll";

export enum AnimationState {
  /** Not expanded. */
  Before = "before",
  During = "during",
  /** Expanded. */
  After = "after",
}

type Move = (view: RefObject<View | null>) => void;

interface ExpandingAnimation {
  animationState: AnimationState;
  /** Goes from 0 to 1 while the modal grows, so that its new content can fade in. */
  contentOpacity: Animated.Value;
  showContent: boolean;
  didNotRun: boolean;
  isRunning: boolean;
  ran: boolean;
  expand: Move;
  collapse: Move;
}

const [ExpandingContext, useExpandingModalAnimation] = createNonNullableContext<ExpandingAnimation>(
  "ExpandingModalAnimation",
  "No ExpandingModalAnimation found when calling useExpandingModalAnimation.",
);
export { useExpandingModalAnimation };

interface Props {
  /** In milliseconds. */
  duration: number;
  children: ReactNode;
}

/** Lets a modal grow to its whole size once there is more to show, and shrink again. */
export function ExpandingModalAnimation({ duration, children }: Props) {
  const [animationState, setAnimationState] = useState(AnimationState.Before);
  const [contentOpacity] = useState(() => new Animated.Value(0));

  const value = useMemo(() => {
    const moveTo =
      (toValue: number, end: AnimationState): Move =>
      ({ current: view }) =>
        // The animation starts when the view has its layout.
        view?.measure(() => {
          setAnimationState(AnimationState.During);
          startAll([{ value: contentOpacity, toValue }], duration, () => setAnimationState(end));
        });
    return {
      animationState,
      contentOpacity,
      showContent: animationState !== AnimationState.Before,
      didNotRun: animationState === AnimationState.Before,
      isRunning: animationState === AnimationState.During,
      ran: animationState === AnimationState.After,
      expand: moveTo(1, AnimationState.After),
      collapse: moveTo(0, AnimationState.Before),
    };
  }, [animationState, contentOpacity, duration]);
  return <ExpandingContext.Provider value={value}>{children}</ExpandingContext.Provider>;
}
