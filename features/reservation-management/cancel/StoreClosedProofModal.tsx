import Camera from "lucide-react-native/icons/camera";
import { useRef, useState } from "react";
import { Pressable, View } from "react-native";

import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { StoreIllustration } from "@tarvik/rn-components/illustrations/StoreIllustration";
import { Image } from "@tarvik/rn-components/Image";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { SettledView } from "@tarvik/rn-components/SettledView";
import { ToastPlace } from "@tarvik/rn-components/ToastsInFront";
import { Label1, Paragraph1, Title3 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";

import { ImagePickerError, pickImage, type PictureFile } from "../pictures/pickImage";

interface Props {
  visible: boolean;
  onDismiss: () => void;
  onSubmit: (photo: PictureFile) => void;
  onSkip: () => void;
  loading: boolean;
}

/** Asks a customer who found the store closed for a photo of it. */
export function StoreClosedProofModal({ visible, onDismiss, onSubmit, onSkip, loading }: Props) {
  const { t } = useTranslation();
  const { photo, add, drop } = usePhoto();

  const submit = () => {
    if (!photo || loading) return;
    onSubmit(photo);
    Analytics.track(InteractionEvents.SubmittedPhotoForStoreClosedProof);
  };

  return (
    <ResponsiveSlideIn
      name="StoreClosedProofModal"
      visible={visible}
      onDismiss={onDismiss}
      headerStyle={tw`shadow-none`}
      content={
        <View style={tw`items-center`}>
          <StoreIllustration state="closed" width={120} height={120} />
          <Title3 style={tw`mt-4 text-center`}>{t("cmp.storeClosedProofModal.title")}</Title3>
          <Paragraph1 style={tw`mb-5 mt-1.5 text-center text-neutral-800`}>
            {t("cmp.storeClosedProofModal.description")}
          </Paragraph1>
          {photo ? (
            <Image
              testID="store_closed_picture_preview"
              accessibilityLabel={t("cmp.storeClosedProofModal.title")}
              source={{ uri: photo.uri }}
              contentFit="cover"
              style={{ width: "100%", height: 200, borderRadius: 12 }}
            />
          ) : (
            <Pressable
              accessibilityRole="button"
              onPress={add}
              style={({ pressed }) => [
                tw`min-h-[144px] w-full items-center justify-center gap-2 rounded-xl border-2 border-dashed border-neutral-300`,
                pressed && tw`bg-neutral-100`,
              ]}
            >
              <Camera size={40} strokeWidth={1.5} {...tw`text-primary`} />
              <Label1 style={tw`text-center font-bold text-primary`}>
                {t("cmp.storeClosedProofModal.addPhoto")}
              </Label1>
            </Pressable>
          )}
          <ToastPlace />
        </View>
      }
      actions={
        <SettledView style={tw`gap-2`}>
          {photo ? (
            <Button loading={loading} onPress={submit}>
              {t("cmp.storeClosedProofModal.looksGood")}
            </Button>
          ) : (
            <Button disabled>{t("cmp.storeClosedProofModal.continue")}</Button>
          )}
          {photo && !loading && (
            <Button variant="ghost" color="red" onPress={drop}>
              {t("cmp.storeClosedProofModal.deletePicture")}
            </Button>
          )}
          {/* The customer can skip even while the photo is being sent: on a bad network, that may
              take minutes. */}
          <Button variant="ghost" onPress={onSkip}>
            {t("cmp.storeClosedProofModal.skip")}
          </Button>
        </SettledView>
      }
    />
  );
}

function usePhoto() {
  const { t } = useTranslation();
  const toast = useToast();
  const [photo, setPhoto] = useState<PictureFile>();
  const isPicking = useRef(false);

  async function add() {
    if (isPicking.current) return;
    isPicking.current = true;
    try {
      setPhoto(await pickImage({ from: "camera" }));
      Analytics.track(InteractionEvents.SelectedPhotoForStoreClosedProof);
    } catch (error) {
      const code = error instanceof Error ? error.message : "";
      if (code === ImagePickerError.CAMERA_PERMISSION_DENIED) {
        toast.error(t("cmp.storeClosedProofModal.cameraPermissionDenied"));
      } else if (code !== ImagePickerError.CANCELED) {
        toast.error(t("cmp.storeClosedProofModal.errorAddingPhoto"));
      }
    } finally {
      isPicking.current = false;
    }
  }

  function drop() {
    Analytics.track(InteractionEvents.DeletedPhotoForStoreClosedProof);
    setPhoto(undefined);
  }

  return { photo, add: () => void add(), drop };
}
