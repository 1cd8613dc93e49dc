import ImagePlus from "lucide-react-native/icons/image-plus";
import { Pressable, type StyleProp, View, type ViewStyle } from "react-native";

import { Image } from "@tarvik/rn-components/Image";
import { Spinner } from "@tarvik/rn-components/Spinner";
import { tw } from "@tarvik/theme/tw";

/** A picture to show. The caller chooses the `id`. */
export interface PictureAsset {
  uri: string;
  id: string;
}

interface ThumbnailProps {
  id: string;
  /** What screen readers call the picture. */
  label: string;
  source: { uri: string };
  onPress?: (id: string) => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

function Thumbnail({ id, label, source, onPress, disabled = false, style }: ThumbnailProps) {
  const frame = [
    tw`h-16 w-16 overflow-hidden rounded-xl bg-neutral-100`,
    disabled && tw`opacity-80`,
    style,
  ];
  const picture = (
    <Image
      source={source}
      contentFit="cover"
      accessibilityLabel={onPress ? undefined : label}
      style={{ width: "100%", height: "100%" }}
    />
  );
  if (!onPress) return <View style={frame}>{picture}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={() => onPress(id)}
      style={({ pressed }) => [frame, pressed && tw`opacity-80`]}
    >
      {picture}
    </Pressable>
  );
}

interface UploadButtonProps {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
}

function UploadButton({ label, onPress, disabled, loading = false, style }: UploadButtonProps) {
  const color = disabled ? tw`text-neutral-800` : tw`text-primary-700`;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={loading}
      disabled={disabled}
      onPress={onPress}
      style={[
        tw`h-16 w-16 items-center justify-center rounded-xl border-2 border-dashed border-neutral-300 bg-neutral-100`,
        style,
      ]}
    >
      {loading ? <Spinner color={color.color as string} /> : <ImagePlus size={24} {...color} />}
    </Pressable>
  );
}

interface ListProps {
  thumbnails: PictureAsset[];
  /** Screen readers call each picture by this label and its number. */
  label: string;
  upload?: boolean;
  uploadLabel?: string;
  onPressUpload?: () => void;
  onPressThumbnail?: (id: string) => void;
  disabled?: boolean;
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
  uploadButtonStyle?: StyleProp<ViewStyle>;
}

export function ThumbnailList({
  thumbnails,
  label,
  upload = false,
  uploadLabel = "",
  onPressUpload,
  onPressThumbnail,
  disabled,
  loading,
  style,
  uploadButtonStyle,
}: ListProps) {
  return (
    <View style={[tw`flex-row flex-wrap gap-3`, style]}>
      {thumbnails.map(({ id, uri }, index) => (
        <Thumbnail
          key={id}
          id={id}
          label={`${label} ${index + 1}`}
          source={{ uri }}
          disabled={disabled}
          onPress={onPressThumbnail}
        />
      ))}
      {upload && onPressUpload && (
        <UploadButton
          label={uploadLabel}
          disabled={disabled}
          loading={loading}
          onPress={onPressUpload}
          style={uploadButtonStyle}
        />
      )}
    </View>
  );
}
