import {
  useEffect,
  useImperativeHandle,
  useMemo,
  useState,
  type ComponentType,
  type Ref,
} from "react";
import { Animated, Easing, Platform, View, type StyleProp, type ViewStyle } from "react-native";

/** A drawing that moves as `progress` goes from 0 to 1. */
export interface VectorAnimation {
  /** One play-through, in milliseconds. */
  duration: number;
  Drawing: ComponentType<{ progress: Animated.Value }>;
}

export interface VectorAnimationHandle {
  pause: () => void;
  play: () => void;
  reset: () => void;
}

export interface VectorAnimationViewProps {
  source: VectorAnimation;
  style?: StyleProp<ViewStyle>;
  loop?: boolean;
  autoPlay?: boolean;
  onAnimationFinish?: () => void;
  ref?: Ref<VectorAnimationHandle>;
}

function createPlayer(
  progress: Animated.Value,
  duration: number,
  loop: boolean,
  onFinish?: () => void,
): VectorAnimationHandle {
  const run = (from: number) => {
    progress.setValue(from);
    const pass = Animated.timing(progress, {
      toValue: 1,
      duration: duration * (1 - from),
      easing: Easing.linear,
      useNativeDriver: Platform.OS !== "web",
      isInteraction: false,
    });
    // The platform can run an endless loop by itself. That matters, because JavaScript is often
    // busy while this plays.
    const endless = loop && from === 0 && !onFinish;
    (endless ? Animated.loop(pass) : pass).start(({ finished }) => {
      if (!finished) return;
      onFinish?.();
      if (loop) run(0);
    });
  };
  return {
    play: () => progress.stopAnimation((at) => run(at < 1 ? at : 0)),
    pause: () => progress.stopAnimation(),
    reset() {
      progress.stopAnimation();
      progress.setValue(0);
    },
  };
}

export function VectorAnimationView({
  source: { duration, Drawing },
  style,
  loop = false,
  autoPlay = false,
  onAnimationFinish,
  ref,
}: VectorAnimationViewProps) {
  const [progress] = useState(() => new Animated.Value(0));
  const player = useMemo(
    () => createPlayer(progress, duration, loop, onAnimationFinish),
    [progress, duration, loop, onAnimationFinish],
  );
  useImperativeHandle(ref, () => player, [player]);

  useEffect(() => {
    if (autoPlay) player.play();
    return player.pause;
  }, [autoPlay, player]);

  return (
    <View style={style}>
      <Drawing progress={progress} />
    </View>
  );
}
