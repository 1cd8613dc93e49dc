/**
 * A picture as pixels, which can be drawn quickly hundreds of times. `pixels` is missing until the
 * picture is ready.
 */
export interface Sprite {
  pixels?: HTMLCanvasElement;
}

const sprites = new Map<string, Sprite>();

export function getSprite(svg: string, onReady: () => void): Sprite {
  const scale = window.devicePixelRatio || 1;
  const key = `${scale} ${svg}`;
  const known = sprites.get(key);
  if (known?.pixels) return known;

  const sprite = known ?? {};
  sprites.set(key, sprite);
  const image = new Image();
  image.onload = () => {
    const canvas = document.createElement("canvas");
    canvas.width = Math.round(image.width * scale);
    canvas.height = Math.round(image.height * scale);
    canvas.getContext("2d")?.drawImage(image, 0, 0, canvas.width, canvas.height);
    sprite.pixels = canvas;
    onReady();
  };
  image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
  return sprite;
}
