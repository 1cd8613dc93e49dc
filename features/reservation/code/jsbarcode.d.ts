/** Types for the only kind of barcode in use. The package's own types don't cover it. */
declare module "jsbarcode/bin/barcodes/CODE128/CODE128_AUTO" {
  export default class Code128 {
    constructor(value: string, options: object);
    valid(): boolean;
    /** One character for each module, "1" for a bar. */
    encode(): { data: string };
  }
}
