import type { Locator, Page } from "@playwright/test";
import {
  BarcodeFormat,
  BinaryBitmap,
  Code128Reader,
  HybridBinarizer,
  RGBLuminanceSource,
} from "@zxing/library";
import jsQR from "jsqr";

/** The pixels of the page as it is now, or of a part of it. */
async function photograph(page: Page, part: Locator | Page = page) {
  const picture = (await part.screenshot()).toString("base64");
  const { width, height, text } = await page.evaluate(async (base64) => {
    const image = new Image();
    image.src = `data:image/png;base64,${base64}`;
    await image.decode();
    const { width, height } = image;
    const canvas = Object.assign(document.createElement("canvas"), { width, height });
    const context = canvas.getContext("2d")!;
    context.drawImage(image, 0, 0);
    const { data } = context.getImageData(0, 0, width, height);
    let text = "";
    for (let at = 0; at < data.length; at += 0x8000) {
      text += String.fromCharCode(...data.subarray(at, at + 0x8000));
    }
    return { width, height, text: btoa(text) };
  }, picture);
  return { width, height, pixels: new Uint8ClampedArray(Buffer.from(text, "base64")) };
}

/** Tries several times, as the code may still be fading in. */
async function lookFor(read: () => Promise<string | undefined>) {
  for (let look = 0; look < 20; look += 1) {
    const text = await read();
    if (text) return text;
  }
  return undefined;
}

/** If there are several codes on the page, pass the `part` with one of them. */
export const readQRCode = (page: Page, part?: Locator) =>
  lookFor(async () => {
    const { width, height, pixels } = await photograph(page, part);
    return jsQR(pixels, width, height)?.data;
  });

export const readBarcode = (page: Page) => lookFor(() => decodeBarcode(page));

async function decodeBarcode(page: Page) {
  const { width, height, pixels } = await photograph(page);
  const grey = new Uint8ClampedArray(width * height);
  for (const at of grey.keys()) grey[at] = pixels[at * 4]!;
  const source = new RGBLuminanceSource(grey, width, height);
  try {
    const result = new Code128Reader().decode(new BinaryBitmap(new HybridBinarizer(source)));
    return result.getBarcodeFormat() === BarcodeFormat.CODE_128 ? result.getText() : undefined;
  } catch {
    // The reader throws if it finds no code.
    return undefined;
  }
}
