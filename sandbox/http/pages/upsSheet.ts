const LINES = [
  "Tarvik luggage storage: information for store staff",
  "",
  "1. The customer shows a booking code. Scan it, or type it in.",
  "2. Tag each bag with the code and put it in the back of the store.",
  "3. On pick-up, compare the customer's code with the one on the tags.",
];

const text = [
  "BT /F1 14 Tf 56 760 Td 24 TL",
  ...LINES.map((line) => `(${line.replace(/[()\\]/g, "\\$&")}) Tj T*`),
  "ET",
].join("\n");

const objects = [
  "<< /Type /Catalog /Pages 2 0 R >>",
  "<< /Type /Pages /Kids [3 0 R] /Count 1 >>",
  "<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>",
  `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
  "<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>",
];

/** Makes the PDF that customers show to staff who don't know how the service works. */
export function upsSheet(): string {
  let file = "%PDF-1.4\n";
  const offsets = objects.map((object, index) => {
    const offset = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(offset).padStart(10, "0")} 00000 n \n`;
  });
  const count = objects.length + 1;
  return (
    `${file}xref\n0 ${count}\n0000000000 65535 f \n${offsets.join("")}` +
    `trailer\n<< /Size ${count} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`
  );
}
