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

/** A file is what its address says. */
function address(this: { made: unknown[] }) {
  return this.made[0];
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
    FileSystem: {
      cacheDirectory: "file:///cache/",
      pickFileAsync: async () => ({ uri: "content://documents/document/33" }),
      "FileSystemFile.uri": address,
      "FileSystemFile.type": () => "application/pdf",
      "FileSystemDirectory.uri": address,
      "FileSystemDirectory.exists": () => true,
      "FileSystemDirectory.listAsRecords": () => [
        { isDirectory: false, uri: "file:///cache/chosen-file/Boarding%20pass.pdf" },
      ],
    },
  };
};
