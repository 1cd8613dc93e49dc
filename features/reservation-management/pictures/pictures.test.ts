import * as picker from "expo-image-picker";

import { pickImage } from "./pickImage";
import { pictureButton } from "./pictureButton";
import { shareCsv } from "./shareFile";
import { uploadImage } from "./uploadImage";

jest.mock("./toFormFile", () => ({ toFormFile: async () => new Blob(["picture"]) }));
jest.mock("expo-image-picker", () => ({
  getCameraPermissionsAsync: jest.fn(),
  getPendingResultAsync: jest.fn(),
  requestCameraPermissionsAsync: jest.fn(),
  launchCameraAsync: jest.fn(),
  launchImageLibraryAsync: jest.fn(),
}));
const mocked = jest.mocked(picker);

const mockWritten: string[][] = [];
jest.mock("expo-sharing", () => ({ shareAsync: async () => {} }));
jest.mock("expo-file-system", () => ({
  Paths: { cache: { uri: "file:///cache" } },
  File: function MockFile({ uri }: { uri: string }, name: string) {
    return { uri: name, write: (text: string) => mockWritten.push([uri, name, text]) };
  },
}));

beforeEach(() => {
  jest.resetAllMocks();
  mocked.getCameraPermissionsAsync.mockResolvedValue({ granted: false } as never);
  mocked.getPendingResultAsync.mockResolvedValue(null);
});

test.each([
  [{ canceled: true, assets: [{ uri: "file:a" }] }, "canceled"],
  [{ canceled: false, assets: [{ uri: "" }] }, "invalid-image"],
  [{ canceled: false, assets: null }, "invalid-image"],
])("a pick that ends with %j fails: %s", async (result, message) => {
  mocked.launchImageLibraryAsync.mockResolvedValue(result as never);
  await expect(pickImage()).rejects.toThrow(message);
  expect(mocked.getCameraPermissionsAsync).not.toHaveBeenCalled();
});

test("the camera opens only with permission, for which it asks where needed", async () => {
  mocked.requestCameraPermissionsAsync.mockResolvedValueOnce({ granted: false } as never);
  await expect(pickImage({ from: "camera" })).rejects.toThrow("camera-permission-denied");
  expect(mocked.launchCameraAsync).not.toHaveBeenCalled();

  mocked.requestCameraPermissionsAsync.mockResolvedValueOnce({ granted: true } as never);
  mocked.launchCameraAsync.mockResolvedValue({
    canceled: false,
    assets: [{ uri: "file:a" }],
  } as never);
  expect(await pickImage({ from: "camera" })).toEqual({ uri: "file:a", type: "image" });
});

test("a picture that was taken when Android ended the app needn't be taken again", async () => {
  mocked.getPendingResultAsync.mockResolvedValueOnce({
    canceled: false,
    assets: [{ uri: "file:kept" }],
  } as never);
  expect(await pickImage({ from: "camera" })).toEqual({ uri: "file:kept", type: "image" });
  expect(mocked.launchCameraAsync).not.toHaveBeenCalled();
});

describe("an upload", () => {
  const send = jest.spyOn(globalThis, "fetch");
  const upload = (env: "dev" | "prod") =>
    uploadImage({
      image: { uri: "blob:a", type: "image/jpeg" },
      filename: "proof.jpg",
      metadata: { source: "customer" },
      uploadcare: { env, publicKey: "key", mockedFileUuid: "mock", url: "https://upload/" },
    });

  test("goes nowhere outside production", async () => {
    expect(await upload("dev")).toEqual({ uuid: "mock" });
    expect(send).not.toHaveBeenCalled();
  });

  test("gives the file's id, and fails where there is none", async () => {
    const answer = (body: object, status = 200) =>
      send.mockResolvedValueOnce(new Response(JSON.stringify(body), { status }));
    answer({ file: "id-1" });
    expect(await upload("prod")).toEqual({ uuid: "id-1" });
    expect(send).toHaveBeenCalledWith("https://upload/", expect.anything());
    answer({ error: "no" }, 403);
    await expect(upload("prod")).rejects.toThrow("403");
    answer({});
    await expect(upload("prod")).rejects.toThrow("no id");
  });
});

describe("the button below the camera", () => {
  const nothing = {
    hasSaved: false,
    hasPicture: false,
    isTakingPicture: false,
    isSaving: false,
    autoSave: false,
    isAsync: false,
  };
  test.each([
    ["take", {}],
    ["wait", { isTakingPicture: true }],
    ["save", { hasPicture: true }],
    ["wait", { hasPicture: true, isSaving: true }],
    ["save", { hasPicture: true, isSaving: true, isAsync: true }],
    ["wait", { hasPicture: true, autoSave: true, isAsync: true }],
    ["done", { hasPicture: true, hasSaved: true, autoSave: true }],
  ] as const)("reads %s after %o", (next, change) => {
    expect(pictureButton({ ...nothing, ...change })).toBe(next);
  });
});

test("a shared file's name can't lead out of its folder", async () => {
  await shareCsv({ stringBase64: "YQ==", fileName: "../../own data_1" });
  expect(mockWritten).toEqual([["file:///cache", "owndata_1.csv", "YQ=="]]);
  await shareCsv({ stringBase64: "YQ==", fileName: "../" });
  expect(mockWritten).toHaveLength(1);
});
