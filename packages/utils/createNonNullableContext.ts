import { createContext, useContext, type Context } from "react";

/** Makes a context and the hook that reads it. Outside of a provider, the hook throws. */
export function createNonNullableContext<Value>(name: string) {
  const ValueContext: Context<Value | null> = createContext<Value | null>(null);
  ValueContext.displayName = `${name}Context`;

  function useValue(): Value {
    const value = useContext(ValueContext);
    if (!value) throw new Error(`use${name} must be used within a ${name}Context.Provider`);
    return value;
  }

  return [ValueContext, useValue] as const;
}
