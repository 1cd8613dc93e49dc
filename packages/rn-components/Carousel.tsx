import { useEffect, useRef, useState, type ReactNode } from "react";
import {
  Platform,
  ScrollView,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from "react-native";

export interface CarouselProps<Item> {
  data: Item[];
  renderItem: (item: Item, index: number) => ReactNode;
  width: number;
  height?: number;
  /** The page to start on, and to go to when it changes. */
  defaultIndex?: number;
  /** The page on which a swipe has come to rest. */
  onSnapToItem?: (index: number) => void;
  /** Fractions of a page, while the finger moves. */
  onProgressChange?: (progress: number) => void;
}

/** Pages sideways, one item per swipe. Only the page in view and its neighbours are drawn. */
export function Carousel<Item>({
  data,
  renderItem,
  width,
  height,
  defaultIndex = 0,
  onSnapToItem,
  onProgressChange,
}: CarouselProps<Item>) {
  const scroller = useRef<ScrollView>(null);
  const [page, setPage] = useState(defaultIndex);
  const [given, setGiven] = useState(defaultIndex);
  if (given !== defaultIndex) {
    setGiven(defaultIndex);
    setPage(defaultIndex);
  }
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);

  const shownPage = useRef(page);
  useEffect(() => {
    shownPage.current = page;
  }, [page]);

  // A new width moves every page: stay on the one in view.
  useEffect(() => {
    scroller.current?.scrollTo({ x: shownPage.current * width, animated: false });
  }, [width, defaultIndex]);
  useEffect(() => () => clearTimeout(rest.current), []);

  const settle = (offset: number) => {
    const index = Math.min(Math.max(Math.round(offset / width), 0), data.length - 1);
    if (index === page) return;
    setPage(index);
    onSnapToItem?.(index);
  };
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const offset = nativeEvent.contentOffset.x;
    onProgressChange?.(offset / width);
    if (Platform.OS !== "web") return;
    // Browsers don't tell when a swipe has come to rest.
    clearTimeout(rest.current);
    rest.current = setTimeout(() => settle(offset), 120);
  };

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      contentOffset={{ x: defaultIndex * width, y: 0 }}
      onScroll={onScroll}
      onMomentumScrollEnd={({ nativeEvent }) => settle(nativeEvent.contentOffset.x)}
      style={height ? { height } : undefined}
    >
      {data.map((item, index) => (
        <View key={index} style={{ width, height: height ?? "100%" }}>
          {Math.abs(index - page) <= 1 && renderItem(item, index)}
        </View>
      ))}
    </ScrollView>
  );
}
