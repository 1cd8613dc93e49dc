import { type BarcodeScanningResult, CameraView } from "expo-camera";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";

import { Image } from "@tarvik/rn-components/Image";
import { tw } from "@tarvik/theme/tw";

import { usePicture } from "./PictureProvider";

interface Props {
  /** The camera is on only while its screen is in front. */
  isFocused: boolean;
  style?: StyleProp<ViewStyle>;
  onBarCodeScanned?: (result: BarcodeScanningResult) => void;
  /** A code has been read, so further ones are ignored. */
  scanned?: boolean;
}

/** Shows the live camera, or the picture that was just taken. */
export function Camera({ isFocused, style, onBarCodeScanned, scanned = false }: Props) {
  const { permission, cameraRef, picture, hasPreview, ...listeners } = usePicture();
  return (
    <View style={[tw`flex-1 overflow-hidden rounded-2xl bg-black`, style]}>
      {isFocused && permission?.granted && (
        <CameraView
          ref={cameraRef}
          facing="back"
          barcodeScannerSettings={{ barcodeTypes: ["qr"] }}
          onBarcodeScanned={scanned ? undefined : onBarCodeScanned}
          onCameraReady={listeners.onCameraReady}
          onMountError={listeners.onCameraMissing}
          style={StyleSheet.absoluteFill}
        />
      )}
      {hasPreview && picture && (
        <Image
          testID="taken-picture"
          source={{ uri: picture.uri }}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
}
