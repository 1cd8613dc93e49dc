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
  /** The first page to show. If this changes, the new page shows. */
  defaultIndex?: number;
  /** Called with the new page when a swipe has ended. */
  onSnapToItem?: (index: number) => void;
  /** Called during a swipe, with fractions of a page. */
  onProgressChange?: (progress: number) => void;
}

/**
 * A row of pages, of which each swipe shows the next. Only the current page and its neighbours are
 * rendered.
 */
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

  // A new width changes the position of each page, so scroll to the current one again.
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
    // Browsers don't report the end of a swipe.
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
