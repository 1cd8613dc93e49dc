import { createExpoModules } from "./expoModules";
import { createTable, type Equipment } from "./moduleTable";

/** React Native's modules and Expo's, with only those methods that the native code has. */
export function createNativeModules(equipment: Equipment) {
  const { code, answers, play } = equipment;
  const { find, table } = createTable((name) => {
    const methods = code.methods[name] ?? Object.keys(answers[name] ?? {});
    const members = [...methods].map((method) => [method, play(name, method, async () => null)]);
    if (!members.length) return null;
    const getConstants = play(name, "getConstants", () => ({}));
    // In older modules, the constants are members, too.
    return { ...(getConstants() as object), ...Object.fromEntries(members), getConstants };
  });
  return { __turboModuleProxy: find, nativeModuleProxy: table, expo: createExpoModules(equipment) };
}
