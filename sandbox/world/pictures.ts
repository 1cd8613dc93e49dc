/*
 * Turns a picture name into a complete SVG string. The name is split into a store, a type and a
 * view, which select a scene: a shop front, a counter, an open compartment, a wall of lockers or
 * shelves of bags. Each scene joins its shapes in paint order, so later ones cover earlier ones.
 * The helpers only return markup. Whatever varies comes from the dice passed down to them, which
 * makes the order of the dice calls part of the result.
 */
import { createDice, type Dice } from "./dice";

const WIDTH = 800;
const HEIGHT = 600;

/**
 * Scenes use wall for the background, main for large surfaces such as shop fronts and locker
 * doors, and door for frames and panels. Signs and trim are light, pots and small details accent.
 */
type Palette = { wall: string; main: string; light: string; door: string; accent: string };

const palettes: Palette[] = [
  { wall: "#e9dfd0", main: "#3f6c63", light: "#f6f1e6", door: "#2e5149", accent: "#d8a24a" },
  { wall: "#d9e2e4", main: "#35577a", light: "#f4f6f5", door: "#26415c", accent: "#e3a857" },
  { wall: "#ecd9cf", main: "#a4533f", light: "#faf1ea", door: "#7c3c2d", accent: "#5f8a86" },
  { wall: "#e3e3d3", main: "#5f7343", light: "#f7f6ec", door: "#475733", accent: "#c98343" },
  { wall: "#e6dbe3", main: "#74517a", light: "#f8f2f7", door: "#573b5c", accent: "#d9a05b" },
  { wall: "#dfe6dc", main: "#2f7282", light: "#f3f8f4", door: "#225562", accent: "#e08b5f" },
  { wall: "#efe3c9", main: "#b2772f", light: "#fdf6e6", door: "#80541f", accent: "#4d7a8c" },
  { wall: "#dcdbe4", main: "#474f73", light: "#f4f3f8", door: "#333a57", accent: "#d3936f" },
];

const bagColors = ["#c8645a", "#3f7f8f", "#d9a64e", "#5c6f9c", "#6b8f5e", "#8b5f83", "#3d4654"];

const rect = (x: number, y: number, width: number, height: number, fill: string, round = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${round}" fill="${fill}"/>`;

const circle = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`;

const path = (d: string, fill: string) => `<path d="${d}" fill="${fill}"/>`;

const outline = (d: string, color: string, width: number) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round"/>`;

/**
 * Calls make in index order, which lockers needs to number its doors.
 */
const times = <Item>(count: number, make: (index: number) => Item) =>
  Array.from({ length: count }, (_, index) => make(index));

const shade = (x: number, y: number, width: number, height: number, opacity: number) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="#1f2430" opacity="${opacity}"/>`;

/** Draws a suitcase that stands on `floor`. */
function suitcase(x: number, floor: number, width: number, height: number, color: string) {
  // The 6 units under the body make room for the wheels. They are painted before the body, which
  // hides their upper edge.
  const top = floor - height - 6;
  // The handle needs space above the body. With a height of 100 on a floor at 478, the body starts
  // at 372 and the handle reaches up to 356.
  const handle = `M${x + width * 0.3} ${top}v${-height * 0.16}h${width * 0.4}v${height * 0.16}`;
  const ribs = times(3, (index) =>
    shade(x + width * (0.25 + index * 0.22), top + height * 0.1, 3, height * 0.8, 0.16),
  );
  return [
    outline(handle, "#6b7280", 5),
    circle(x + width * 0.2, floor - 4, 5, "#2b303b"),
    circle(x + width * 0.8, floor - 4, 5, "#2b303b"),
    rect(x, top, width, height, color, 10),
    ...ribs,
    rect(x + width * 0.58, top - 2, width * 0.2, height * 0.24, "#fffaf0", 3),
    rect(x + width * 0.62, top + height * 0.1, width * 0.12, 3, "#c0564b"),
  ].join("");
}

/**
 * Rests on the floor without wheels. The pocket has the colour of the body, so only the thin shade
 * along its top edge makes it stand out.
 */
function backpack(x: number, floor: number, width: number, height: number, color: string) {
  const top = floor - height;
  return [
    outline(`M${x + width * 0.38} ${top + 4}q${width * 0.12} -18 ${width * 0.24} 0`, "#3d4654", 4),
    rect(x, top, width, height, color, width * 0.32),
    rect(x + width * 0.14, top + height * 0.5, width * 0.72, height * 0.38, color, 9),
    shade(x + width * 0.14, top + height * 0.5, width * 0.72, 4, 0.22),
    rect(x + width * 0.42, top + height * 0.2, width * 0.16, height * 0.12, "#fffaf0", 2),
  ].join("");
}

/**
 * Takes the colour from the dice first and the kind second, whichever kind it becomes. Another
 * dice call here would shift the later ones in each scene that draws bags.
 */
function anyBag(dice: Dice, x: number, floor: number, width: number, height: number) {
  const color = dice.pick(bagColors);
  return dice.chance(0.7)
    ? suitcase(x, floor, width, height, color)
    : backpack(x, floor, width, height * 0.8, color);
}

/**
 * Each leaf is a curve up to its tip and another one back, and the pot is painted last to cover
 * the point where they meet. Only a lean of 0 is divisible by 36, so the middle leaf alone gets
 * the first green. With a size of 100, the pot is 52 wide at the rim and 36.4 at the floor.
 */
function plant(x: number, floor: number, size: number, pot: string) {
  const leaves = [-34, -18, 0, 18, 34].map(
    (lean) =>
      `<path d="M${x} ${floor - size * 0.4}q${lean * 0.9 - 8} ${-size * 0.5} ${lean} ${-size * 0.85}q${8 - lean * 0.2} ${size * 0.4} ${-lean} ${size * 0.85}" fill="${lean % 36 === 0 ? "#5d8b5d" : "#74a36d"}"/>`,
  );
  const rim = size * 0.26;
  return `${leaves.join("")}${path(`M${x - rim} ${floor - size * 0.42}h${2 * rim}l${-rim * 0.3} ${size * 0.42}h${-1.4 * rim}z`, pot)}`;
}

function awning(x: number, y: number, width: number, height: number, palette: Palette) {
  const count = 12;
  const stripe = width / count;
  const stripes = times(count, (index) => {
    const left = x + index * stripe;
    // The arc runs from right to left with its sweep flag set, so it bulges downwards. At a width
    // of 660, a stripe is 55 wide and its curve about 21 deep, which leaves some of the 26 units
    // of shadow visible.
    const drop = `v${height}a${stripe / 2} ${stripe / 2.6} 0 0 1 ${-stripe} 0`;
    return path(`M${left} ${y}h${stripe}${drop}z`, index % 2 ? palette.light : palette.main);
  });
  return `${shade(x, y + height, width, 26, 0.13)}${stripes.join("")}`;
}

/**
 * The position and size are those of the pane, and the frame adds 8 units on each side. The glow
 * is a gradient from definitions, so the markup needs the SVG around it that pictureSvg builds.
 */
function glass(x: number, y: number, width: number, height: number, frame: string) {
  return [
    rect(x - 8, y - 8, width + 16, height + 16, frame, 4),
    rect(x, y, width, height, "#cfe0e2"),
    rect(x, y, width, height, "url(#glow)"),
  ].join("");
}

const reflection = (x: number, y: number, width: number, height: number) =>
  `<path d="M${x + width * 0.1} ${y + height}l${width * 0.34} ${-height}h${width * 0.16}l${-width * 0.34} ${height}z" fill="#fff" opacity=".2"/>`;

function front(dice: Dice, palette: Palette, sign: string): string {
  const isMirrored = dice.chance(0.5);
  const hasBrick = dice.chance(0.5);
  const bricks = hasBrick
    ? times(26, () => shade(dice.between(0, 19) * 40, dice.between(0, 10) * 16, 38, 14, 0.05)).join(
        "",
      )
    : shade(0, 150, WIDTH, 5, 0.08);
  // The windows start above the picture, so its upper edge cuts them off and the building seems to
  // go on.
  const upperWindows = [90, 330, 570].map(
    (x) =>
      `${glass(x, -40, 140, 150, palette.light)}${shade(x + 67, -40, 6, 150, 0.1)}${rect(x - 16, 118, 172, 12, palette.light, 3)}`,
  );
  // This part is kept separate so that it can be mirrored alone. Mirroring turns x into 800 - x:
  // the door frame moves from 438-556 to 244-362, while the front, from 70 to 730, stays where it
  // is. The sign is added outside the group, or its letters would be reversed.
  const shop = [
    rect(70, 196, 660, 330, palette.main, 4),
    glass(104, 292, 300, 186, palette.door),
    anyBag(dice, 128, 478, 62, 88),
    anyBag(dice, 206, 478, 50, 66),
    plant(300, 478, 84, palette.accent),
    anyBag(dice, 334, 478, 54, 76),
    reflection(104, 292, 300, 186),
    rect(438, 280, 118, 246, palette.door, 3),
    glass(456, 298, 82, 150, palette.door),
    reflection(456, 298, 82, 150),
    rect(470, 344, 54, 30, palette.light, 4),
    rect(478, 354, 38, 4, palette.main),
    rect(482, 362, 30, 4, palette.main),
    circle(546, 420, 5, palette.accent),
    glass(594, 292, 104, 186, palette.door),
    anyBag(dice, 612, 478, 58, 92),
    reflection(594, 292, 104, 186),
    awning(70, 250, 660, 36, palette),
  ].join("");
  // Up to 20 characters keep the full size of 40. A sign of 25 characters gets 820 / 25 = 32.8.
  const signSize = Math.min(40, 820 / Math.max(sign.length, 1));
  return [
    rect(0, 0, WIDTH, HEIGHT, palette.wall),
    bricks,
    ...upperWindows,
    `<g${isMirrored ? ` transform="translate(${WIDTH} 0) scale(-1 1)"` : ""}>${shop}</g>`,
    rect(70, 188, 660, 62, palette.main, 4),
    shade(70, 244, 660, 6, 0.15),
    `<text x="400" y="${219 + signSize * 0.35}" text-anchor="middle" font-family="Georgia,'Times New Roman',serif" font-size="${signSize}" letter-spacing="3" fill="${palette.light}">${sign}</text>`,
    rect(0, 526, WIDTH, 74, "#cfcabf"),
    shade(0, 526, WIDTH, 8, 0.12),
    ...times(5, (index) => shade(index * 180 + 40, 534, 2, 66, 0.08)),
    plant(46, 560, 130, palette.accent),
    plant(756, 560, 110, palette.accent),
  ].join("");
}

function lamp(x: number, length: number, color: string) {
  return [
    `<circle cx="${x}" cy="${length + 24}" r="92" fill="url(#halo)"/>`,
    shade(x - 1, 0, 2, length, 0.5),
    path(`M${x - 34} ${length + 24}q34 -52 68 0z`, color),
    circle(x, length + 26, 9, "#fff3cf"),
  ].join("");
}

function counter(dice: Dice, palette: Palette): string {
  // The boards are 76 apart and 9 thick, so goods of up to 54 stay clear of the board above. In
  // row 1 the tallest item starts at 256 - 54 = 202, and the board above ends at 189.
  const goods = times(3, (row) => {
    let x = 126;
    const things: string[] = [];
    while (x < 650) {
      const width = dice.between(16, 40);
      const height = dice.between(22, 54);
      const color = dice.pick([palette.accent, palette.light, palette.main, "#b9a78c", "#8fa6a3"]);
      things.push(rect(x, 180 + row * 76 - height, width, height, color, dice.pick([2, 8])));
      x += width + dice.between(5, 22);
    }
    return `${things.join("")}${rect(104, 180 + row * 76, 592, 9, "#a8845c", 2)}`;
  });
  return [
    rect(0, 0, WIDTH, HEIGHT, palette.wall),
    rect(88, 104, 624, 260, palette.light, 6),
    shade(88, 104, 624, 260, 0.04),
    ...goods,
    ...[190, 400, 610].map((x) => lamp(x, 46, palette.main)),
    rect(0, 500, WIDTH, 100, "#c9b291"),
    ...times(7, (index) => shade(index * 130 - 20, 500, 2, 100, 0.08)),
    rect(60, 378, 560, 150, palette.main, 6),
    ...times(7, (index) => rect(80 + index * 76, 404, 62, 106, palette.door, 4)),
    rect(44, 364, 592, 20, "#b58d60", 5),
    shade(44, 380, 592, 4, 0.2),
    plant(120, 364, 84, palette.accent),
    // Draw a bell, and the device that reads the code of the booking.
    path("M292 364a20 18 0 0 1 40 0z", "#d8b45e"),
    circle(312, 345, 4, "#b8923f"),
    path("M470 364l10 -46h58l8 46z", "#3d4654"),
    rect(486, 324, 46, 26, "#bfe0dc", 3),
    anyBag(dice, 560, 574, 88, 140),
    anyBag(dice, 664, 580, 76, 112),
  ].join("");
}

function shelf(dice: Dice, palette: Palette): string {
  // With 152 units of shaded space over each board, the tallest suitcase just fits: 124 for the
  // body, 6 for the wheels and about 20 for the handle.
  const boards = [214, 388, 562];
  const rows = boards.map((floor) => {
    let x = 76;
    const bags: string[] = [];
    while (x < 650) {
      // The height is taken from the dice before anyBag runs, so the order for each bag is width,
      // height, colour, kind and gap. A bag that starts before 650 and is at most 96 wide ends
      // before the post at 748.
      const width = dice.between(66, 96);
      bags.push(anyBag(dice, x, floor, width, dice.between(82, 124)));
      x += width + dice.between(14, 34);
    }
    return `${shade(52, floor - 152, 696, 152, 0.07)}${bags.join("")}${rect(40, floor, 720, 14, "#b08a5e", 3)}${shade(40, floor + 10, 720, 4, 0.2)}`;
  });
  return [
    rect(0, 0, WIDTH, HEIGHT, palette.wall),
    ...rows,
    ...[36, 748].map((x) => rect(x, 24, 16, 576, palette.door, 3)),
    `<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#glow)" opacity=".5"/>`,
  ].join("");
}

function lockerDoor(
  x: number,
  y: number,
  width: number,
  height: number,
  palette: Palette,
  number: number,
) {
  // Doors 1, 4, 7 and so on get the red light, the others the green one. This depends on the
  // number alone, not on the dice.
  const isFree = number % 3 !== 1;
  return [
    rect(x, y, width, height, palette.main, 5),
    rect(x + 5, y + 5, width - 10, height - 10, palette.door, 4),
    rect(x + 8, y + 8, width - 16, height - 16, palette.main, 3),
    circle(x + width - 20, y + height / 2, 5, isFree ? "#8fd3a2" : "#e7a08e"),
    `<text x="${x + 18}" y="${y + 32}" font-family="Arial,sans-serif" font-size="16" font-weight="600" fill="${palette.light}" opacity=".85">${number}</text>`,
  ].join("");
}

function lockers(dice: Dice, palette: Palette): string {
  // Each list adds up to 436, the height of the panel in column 2, as in 92 + 160 + 184. A list
  // with another sum would end above or below its neighbours.
  const heights = [
    [92, 92, 92, 160],
    [160, 160, 116],
    [92, 160, 184],
  ];
  // All columns share this counter, so the numbers run down one column and go on at the top of the
  // next. Column 2 holds the panel with the screen, and uses neither a number nor the dice.
  let number = 1;
  const columns = times(6, (column) => {
    const x = 52 + column * 118;
    if (column === 2) {
      return [
        rect(x, 76, 108, 436, palette.light, 5),
        rect(x + 14, 150, 80, 108, "#26323c", 6),
        rect(x + 22, 160, 64, 64, "#dcefe9", 4),
        ...times(3, (index) => rect(x + 30, 172 + index * 14, 48 - index * 10, 6, palette.main, 2)),
        rect(x + 30, 236, 48, 12, palette.accent, 6),
        rect(x + 34, 284, 40, 8, "#26323c", 4),
      ].join("");
    }
    let y = 76;
    return dice
      .pick(heights)
      .map((height) => {
        const door = lockerDoor(x, y, 108, height - 6, palette, number++);
        y += height;
        return door;
      })
      .join("");
  });
  return [
    rect(0, 0, WIDTH, HEIGHT, palette.wall),
    rect(0, 530, WIDTH, 70, "#cdc6ba"),
    shade(36, 60, 728, 476, 0.18),
    rect(36, 56, 728, 470, palette.door, 8),
    ...columns,
    shade(36, 526, 728, 10, 0.25),
    anyBag(dice, 648, 590, 84, 132),
    `<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#glow)" opacity=".35"/>`,
  ].join("");
}

/** Draws an open locker compartment of this height. */
function compartment(dice: Dice, palette: Palette, height: number): string {
  // All compartments end at 520. A height of 300 gives a top of 220, with a closed door of 144
  // above it. At 420 the top is 100, and no door is drawn there.
  const top = 520 - height;
  return [
    rect(0, 0, WIDTH, HEIGHT, palette.wall),
    rect(0, 536, WIDTH, 64, "#cdc6ba"),
    rect(150, 40, 420, 500, palette.main, 8),
    ...(top > 100 ? [lockerDoor(170, 56, 380, top - 76, palette, 11)] : []),
    rect(170, top, 380, height, "#20303a", 4),
    path(`M170 ${top}h380l-36 24H206z`, "#2f4450"),
    path(`M170 ${top}l36 24v${height - 24}h-36z`, "#293c47"),
    path(`M550 ${top}l110 -24v${height + 48}l-110 -24z`, palette.door),
    circle(640, top + height / 2, 7, palette.accent),
    height < 150
      ? backpack(300, 520, 130, height * 0.8, dice.pick(bagColors))
      : suitcase(290, 520, 76 + height * 0.28, height * 0.74, dice.pick(bagColors)),
  ].join("");
}

/**
 * The keys are compared with the last part of a picture name, which can't contain a hyphen, so
 * "extralarge" is one word. A locker view without an entry here shows the wall of lockers.
 */
const compartmentHeights: Record<string, number> = {
  small: 110,
  medium: 200,
  large: 300,
  extralarge: 420,
};

const definitions =
  `<defs><linearGradient id="glow" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#fff6df" stop-opacity=".75"/><stop offset="1" stop-color="#fff6df" stop-opacity="0"/></linearGradient>` +
  `<radialGradient id="halo"><stop offset="0" stop-color="#fff0c2" stop-opacity=".85"/><stop offset="1" stop-color="#fff0c2" stop-opacity="0"/></radialGradient></defs>`;

/**
 * The sign over a store's door shows its type. Types that are names of real chains get another
 * text.
 */
const signs: Record<string, string> = { "the-ups-store": "PARCEL CORNER" };

/**
 * The view takes letters only, so it is the part after the last hyphen, and the type is what
 * remains in between. In "london-001-front" the type is empty. A name that doesn't fit the pattern
 * counts as its own store and gets the shelf.
 */
function draw(name: string): string {
  // In names such as "london-001-barber-shop-front", the first part is the store. All its pictures
  // have the same colours.
  const [, store = name, type = "", view = "shelf"] =
    /^([a-z-]+-\d+)-(.*?)-?([a-z]+)$/.exec(name) ?? [];
  // The store alone decides the palette, while the full name decides the rest, so two pictures of
  // a store can share colours but differ in their contents.
  const palette = createDice(store).pick(palettes);
  const dice = createDice(name);
  // This comes before the check for "front", so a locker never gets a shop front.
  if (type === "locker") {
    const height = compartmentHeights[view];
    return height ? compartment(dice, palette, height) : lockers(dice, palette);
  }
  if (view === "front") {
    return front(dice, palette, signs[type] ?? type.replace(/-/g, " ").toUpperCase());
  }
  return view === "counter" ? counter(dice, palette) : shelf(dice, palette);
}

/** Draws the picture for an `externalId`. If it is unknown, it shows bags on a shelf. */
export function pictureSvg(externalId: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}" preserveAspectRatio="xMidYMid slice">${definitions}${draw(externalId)}</svg>`;
}
