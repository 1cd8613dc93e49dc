/** The one symbology in use; the package's own types only know its way to draw on a page. */
declare module "jsbarcode/bin/barcodes/CODE128/CODE128_AUTO" {
  export default class Code128 {
    constructor(value: string, options: object);
    valid(): boolean;
    /** One character a module, "1" for a bar. */
    encode(): { data: string };
  }
}
