import type { StyleProp } from "react-native";

/** A component's styles for its states. Later ones in this list override earlier ones. */
export interface InteractionStyles<Style> {
  base?: StyleProp<Style>;
  focused?: StyleProp<Style>;
  hovered?: StyleProp<Style>;
  pressed?: StyleProp<Style>;
  disabled?: StyleProp<Style>;
}

export interface InteractionState {
  pressed?: boolean;
  hovered?: boolean;
  focused?: boolean;
  disabled?: boolean;
}

/** Styles that a caller adds to a component's own. */
export type InteractionStyleProp<Style> =
  InteractionStyles<Style> | ((state: InteractionState) => StyleProp<Style>) | StyleProp<Style>;

const LAYERS = ["base", "focused", "hovered", "pressed", "disabled"] as const;

export function isInteractionStyles<Style>(
  value: InteractionStyleProp<Style>,
): value is InteractionStyles<Style> {
  return (
    typeof value === "object" &&
    value !== null &&
    !Array.isArray(value) &&
    LAYERS.some((layer) => layer in value)
  );
}

export function styleFromPressableState<Style>(
  styles: InteractionStyles<Style>,
  state: InteractionState,
  extra?: InteractionStyleProp<Style>,
): StyleProp<Style> {
  const active = (layer: (typeof LAYERS)[number]) => layer === "base" || state[layer];
  if (isInteractionStyles(extra)) {
    return LAYERS.map((layer) =>
      active(layer) ? [styles[layer], extra[layer]] : undefined,
    ) as StyleProp<Style>;
  }
  return [
    ...LAYERS.map((layer) => (active(layer) ? styles[layer] : undefined)),
    typeof extra === "function"
      ? (extra as (state: InteractionState) => StyleProp<Style>)(state)
      : extra,
  ] as StyleProp<Style>;
}

/** The same for text fields, which can't be pressed. */
export function styleFromInputState<Style>(
  styles: InteractionStyles<Style>,
  state: Omit<InteractionState, "pressed">,
  extra?: StyleProp<Style>,
): StyleProp<Style> {
  return [
    styles.base,
    state.hovered && styles.hovered,
    state.focused && styles.focused,
    state.disabled && styles.disabled,
    extra,
  ] as StyleProp<Style>;
}
