import { createContext, useContext, type Context } from "react";

/** Makes a context and the hook that reads it. Outside of a provider, the hook throws. */
export function createNonNullableContext<Value>(
  name: string,
  message = `use${name} must be used within a ${name}Context.Provider`,
) {
  const ValueContext: Context<Value | null> = createContext<Value | null>(null);
  ValueContext.displayName = `${name}Context`;

  function useValue(): Value {
    const value = useContext(ValueContext);
    if (!value) throw new Error(message);
    return value;
  }

  return [ValueContext, useValue] as const;
}
