import { Datadog } from "./datadog";

test("a report tells what happened, but not to whom", () => {
  const info = jest.spyOn(console, "info").mockImplementation();
  const error = new Error("offline");
  const at = new Date(0);
  const order = { total: 12, email: "ann@example.com", billingDetails: { phone: "+447700900123" } };
  const endless: unknown[] = [];
  endless.push({ endless });

  void Datadog.addAction("order_completed", { order, error, at });
  void Datadog.addAction("order_completed");
  void Datadog.addAction("order_completed", { endless });
  expect(info.mock.calls.map(([, ...reported]) => reported)).toEqual([
    [
      "order_completed",
      {
        order: { total: 12, email: "[FILTERED]", billingDetails: { phone: "[FILTERED]" } },
        error,
        at,
      },
    ],
    ["order_completed"],
    ["order_completed", {}],
  ]);
  info.mockRestore();
});
