import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";
import Images from "lucide-react-native/icons/images";
import { useState } from "react";
import { Pressable, View } from "react-native";

import { Carousel } from "./Carousel";
import { FullScreenImageSlider } from "./FullScreenImageSlider";
import { Image, type ImageProps } from "./Image";
import { Label3 } from "./typography";

export interface SliderImage {
  src: ImageProps["source"];
  fit?: "cover" | "contain";
}

export interface ImageSliderProps {
  images: SliderImage[];
  /** Whether a tap shows the pictures on the whole screen. */
  allowFullScreen?: boolean;
  testID?: string;
  height?: number;
  onPress?: (index: number) => void;
  onSlide?: (index: number) => void;
  lightMode?: boolean;
  fullScreenHasPadding?: boolean;
  imageStyle?: ImageProps["style"];
}

export function ImageSlider({
  images,
  allowFullScreen = false,
  testID,
  height = 200,
  onPress,
  onSlide,
  lightMode,
  fullScreenHasPadding = false,
  imageStyle,
}: ImageSliderProps) {
  const [width, setWidth] = useState(1);
  const [page, setPage] = useState(0);
  const [fullScreen, setFullScreen] = useState(false);
  const [first] = images;
  if (!first) return null;
  // There may be fewer pictures now than when this page was opened.
  const index = Math.min(page, images.length - 1);

  const tap = () => {
    onPress?.(index);
    if (allowFullScreen && prefixMatchSmallOrNative()) setFullScreen(true);
  };
  const drawSlide = ({ src, fit = "cover" }: SliderImage, position: number) => (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${position + 1} / ${images.length}`}
      onPress={tap}
      style={tw`h-full w-full flex-1`}
    >
      <Image
        source={src}
        contentFit={fit}
        style={[
          tw`h-full w-full flex-1` as ImageProps["style"],
          imageStyle,
          fit === "contain" && (tw`my-2` as ImageProps["style"]),
        ]}
      />
    </Pressable>
  );

  return (
    <View
      testID={testID}
      // In browsers, a screen has no width while another one covers it. Then keep the last width.
      onLayout={({ nativeEvent }) => setWidth((last) => nativeEvent.layout.width || last)}
      style={tw`h-full w-full flex-1`}
    >
      {/* Keep this while the pictures fill the screen, because the focus returns to it. */}
      {images.length === 1 ? (
        <View style={tw`h-full w-full`}>{drawSlide(first, 0)}</View>
      ) : (
        <Carousel
          key={images.length}
          data={images}
          renderItem={drawSlide}
          width={width}
          height={height}
          defaultIndex={index}
          onSnapToItem={(next) => {
            setPage(next);
            onSlide?.(next);
          }}
        />
      )}
      <View
        pointerEvents="none"
        style={tw`absolute bottom-2 right-2 flex flex-row items-center rounded bg-white p-1`}
      >
        <Images {...tw`h-4 w-4 text-neutral-800`} style={tw`mr-1`} />
        <Label3>
          {index + 1}/{images.length}
        </Label3>
      </View>
      <FullScreenImageSlider
        images={images.map(({ src }) => src)}
        visible={fullScreen}
        currentIndex={index}
        onItemChange={setPage}
        lightMode={lightMode}
        hasPadding={fullScreenHasPadding}
        onClose={() => setFullScreen(false)}
      />
    </View>
  );
}
