import { allow, type AnswerFor } from "./device";

const picture = { uri: "file:///cache/picture.jpg", width: 1600, height: 1200 };

/** A class of the native half, as its own module offers it to the scripts. */
interface Editor {
  Context: new () => object;
  Image: new () => object;
}

function itself(this: object) {
  return this;
}

/** Whoever holds this phone allows the camera, and always has the same picture at hand. */
export const answerPictures: AnswerFor = () => {
  let editor: Editor;
  return {
    ExpoCamera: {
      getCameraPermissionsAsync: allow,
      requestCameraPermissionsAsync: allow,
      takePicture: async () => picture,
    },
    ExponentImagePicker: {
      launchImageLibraryAsync: async () => ({ canceled: false, assets: [picture] }),
    },
    ExpoImageManipulator: {
      manipulate(this: Editor) {
        editor = this;
        return new editor.Context();
      },
      "Context.resize": itself,
      "Context.renderAsync": async () => new editor.Image(),
      "Image.saveAsync": async () => picture,
    },
  };
};
