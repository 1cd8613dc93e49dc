import { type BarcodeScanningResult, CameraView } from "expo-camera";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";

import { Image } from "@tarvik/rn-components/Image";
import { tw } from "@tarvik/theme/tw";

import { usePicture } from "./PictureProvider";

interface Props {
  /** The camera is held only while its screen shows. */
  isFocused: boolean;
  style?: StyleProp<ViewStyle>;
  onBarCodeScanned?: (result: BarcodeScanningResult) => void;
  /** A code has been read: no further one is wanted. */
  scanned?: boolean;
}

/** The live camera; a picture that was taken lies over it. */
export function Camera({ isFocused, style, onBarCodeScanned, scanned = false }: Props) {
  const { permission, cameraRef, picture, hasPreview, onCameraMissing } = usePicture();
  return (
    <View style={[tw`flex-1 overflow-hidden rounded-2xl bg-black`, style]}>
      {isFocused && permission?.granted && (
        <CameraView
          ref={cameraRef}
          facing="back"
          barcodeScannerSettings={{ barcodeTypes: ["qr"] }}
          onBarcodeScanned={scanned ? undefined : onBarCodeScanned}
          onMountError={onCameraMissing}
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
