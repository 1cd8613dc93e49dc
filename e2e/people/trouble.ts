import type { ControlRequest } from "../../sandbox/http/control";
import { chance, oneOf, type Step } from "./person";

/** Some of the next requests or replies get lost or come late. */
export const badNetwork = (operations: readonly string[]): Step => ({
  name: "has a bad network",
  weight: 25,
  async take(person) {
    for (let count = 1 + person.random.integer(3); count > 0; count--) {
      const operation = oneOf(person, operations);
      const action = oneOf(person, ["lose", "lose", "drop", "delay"] as const);
      const ms = 1000 + person.random.integer(9000);
      const times = chance(person, 30) ? 3 : 1;
      person.say(`   ${operation}: ${action}${times > 1 ? " three times" : ""}`);
      await person.sandbox.control({ mishap: { operation, action, ms, times } });
    }
  },
});

export const badBackend = (weight: number, troubles: readonly ControlRequest[]): Step => ({
  name: "meets a back end in trouble",
  weight,
  async take(person) {
    const trouble = oneOf(person, troubles);
    person.say(`   ${JSON.stringify(trouble)}`);
    await person.sandbox.control(trouble);
  },
});
