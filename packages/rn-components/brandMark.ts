/** A travelling bag whose straps form a T, drawn in a 32-unit square with the even-odd rule. */
export const MARK_BODY =
  "M9 9.5H23A5 5 0 0 1 28 14.5V24A5 5 0 0 1 23 29H9A5 5 0 0 1 4 24V14.5A5 5 0 0 1 9 9.5Z" +
  "M10.8 14.2A1.7 1.7 0 0 0 10.8 17.6H14.3V23.3A1.7 1.7 0 0 0 17.7 23.3V17.6H21.2A1.7 1.7 0 0 0 21.2 14.2Z";
export const MARK_HANDLE = "M11.2 9.5V7.8A4.8 4.8 0 0 1 20.8 7.8V9.5";
