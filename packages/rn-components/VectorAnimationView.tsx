import { useEffect, useImperativeHandle, useRef, type ComponentType, type Ref } from "react";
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

export function VectorAnimationView({
  source: { duration, Drawing },
  style,
  loop = false,
  autoPlay = false,
  onAnimationFinish,
  ref,
}: VectorAnimationViewProps) {
  const progress = useRef(new Animated.Value(0)).current;
  const finish = useRef(onAnimationFinish);
  useEffect(() => {
    finish.current = onAnimationFinish;
  });

  const player = useRef<VectorAnimationHandle>(null);
  if (!player.current) {
    const run = (from: number) => {
      progress.setValue(from);
      const pass = Animated.timing(progress, {
        toValue: 1,
        duration: duration * (1 - from),
        easing: Easing.linear,
        useNativeDriver: Platform.OS !== "web",
        isInteraction: false,
      });
      // An endless loop runs beside the script thread, which is busy while this plays.
      const endless = loop && from === 0 && !finish.current;
      (endless ? Animated.loop(pass) : pass).start(({ finished }) => {
        if (!finished) return;
        finish.current?.();
        if (loop) run(0);
      });
    };
    player.current = {
      play: () => progress.stopAnimation((at) => run(at < 1 ? at : 0)),
      pause: () => progress.stopAnimation(),
      reset: () => {
        progress.stopAnimation();
        progress.setValue(0);
      },
    };
  }
  useImperativeHandle(ref, () => player.current!, []);

  useEffect(() => {
    if (autoPlay) player.current?.play();
    return () => progress.stopAnimation();
  }, [autoPlay, progress]);

  return (
    <View style={style}>
      <Drawing progress={progress} />
    </View>
  );
}
