import { TextInput } from "@tarvik/rn-components/TextInput";
import { tw } from "@tarvik/theme/tw";
import { useEffect, useLayoutEffect, useRef, type RefObject } from "react";
import { View, type TextInput as PlatformTextInput, type TextInputProps } from "react-native";

import { CardIcon } from "../CardIcon";
import type { CardFieldProps } from "../types";
import { EMPTY_CARD, isCardComplete, useCardEntry, type CardEntry } from "./cardEntry";
import {
  cardKind,
  digitsOf,
  formatCardNumber,
  formatExpiry,
  isCardNumberValid,
  isCodeValid,
  isExpiryValid,
} from "./cardRules";

type Part = keyof CardEntry;

const ORDER: Part[] = ["number", "expiry", "code"];

const FORMATS: Record<Part, (text: string, card: CardEntry) => string> = {
  number: formatCardNumber,
  expiry: formatExpiry,
  code: (text, { number }) => digitsOf(text).slice(0, cardKind(number).codeLength),
};

const FIELDS: Record<Part, TextInputProps> = {
  number: {
    "aria-label": "Card number",
    placeholder: "1234 1234 1234 1234",
    autoComplete: "cc-number",
    testID: "card-number",
  },
  expiry: {
    "aria-label": "Expiry date, month and year",
    placeholder: "MM/YY",
    autoComplete: "cc-exp",
    testID: "card-expiry",
  },
  code: {
    "aria-label": "Security code",
    placeholder: "CVC",
    autoComplete: "cc-csc",
    testID: "card-code",
  },
};

const WIDTHS: Record<Part, string> = { number: "min-w-0 flex-1", expiry: "w-16", code: "w-11" };

/** Whether a part has all its digits. If they are wrong, it is shown in red. */
const isFull = (part: Part, card: CardEntry) =>
  part === "number"
    ? digitsOf(card.number).length >= Math.min(...cardKind(card.number).lengths)
    : part === "expiry"
      ? card.expiry.length === 5
      : isCodeValid(card.code, card.number);

const isValid = (part: Part, card: CardEntry) =>
  part === "number"
    ? isCardNumberValid(card.number)
    : part === "expiry"
      ? isExpiryValid(card.expiry, new Date())
      : isCodeValid(card.code, card.number);

/**
 * Browsers move the caret to the end when a text is reformatted. Puts it back after the same digit.
 */
function useCaret(field: RefObject<PlatformTextInput | null>, text: string) {
  const digits = useRef<number | undefined>(undefined);
  useLayoutEffect(() => {
    const input = field.current as unknown as HTMLInputElement | null;
    if (digits.current === undefined || !input?.setSelectionRange) return;
    let at = 0;
    for (let left = digits.current; left > 0 && at < text.length; at++) {
      if (/\d/.test(text.charAt(at))) left--;
    }
    digits.current = undefined;
    input.setSelectionRange(at, at);
  });
  return {
    remember: (typed: string) => {
      const caret = (field.current as unknown as HTMLInputElement | null)?.selectionStart;
      // If the caret is at the end, leave it there, even if the format adds a zero.
      if (typeof caret !== "number" || caret >= typed.length) return;
      digits.current = digitsOf(typed.slice(0, caret)).length;
    },
  };
}

interface PartFieldProps extends Pick<CardFieldProps, "errorColor" | "fontSize"> {
  part: Part;
  register: (part: Part, field: PlatformTextInput | null) => void;
  onMove: (part: Part, step: 1 | -1) => void;
}

function PartField({ part, errorColor, fontSize, register, onMove }: PartFieldProps) {
  const field = useRef<PlatformTextInput>(null);
  const card = useCardEntry();
  const text = card[part];
  const caret = useCaret(field, text);
  const isWrong = isFull(part, card) && !isValid(part, card);

  return (
    <TextInput
      {...FIELDS[part]}
      ref={(node) => {
        field.current = node;
        register(part, node);
      }}
      value={text}
      onChangeText={(typed) => {
        caret.remember(typed);
        const next = { ...card, [part]: FORMATS[part](typed, card) };
        useCardEntry.setState(next);
        const hasGrown = next[part].length > text.length;
        if (hasGrown && isFull(part, next) && isValid(part, next)) onMove(part, 1);
      }}
      onKeyPress={({ nativeEvent }) => {
        if (nativeEvent.key === "Backspace" && !text) onMove(part, -1);
      }}
      inputMode="numeric"
      returnKeyType="done"
      aria-invalid={isWrong}
      style={[
        tw`h-full p-0 font-semibold text-black ${WIDTHS[part]}`,
        { fontSize },
        isWrong && { color: errorColor },
      ]}
    />
  );
}

/** One line for the number, expiry date and code, as in the service's own field on phones. */
export function CardField({ style, onChange, onFocus, onBlur, ...look }: CardFieldProps) {
  const fields = useRef<Partial<Record<Part, PlatformTextInput | null>>>({});
  const card = useCardEntry();
  const isComplete = isCardComplete(card);

  useEffect(() => onChange(isComplete), [onChange, isComplete]);
  useEffect(() => () => useCardEntry.setState(EMPTY_CARD), []);

  return (
    <View style={[tw`flex-row items-center gap-x-2 pl-3`, style]} onFocus={onFocus} onBlur={onBlur}>
      <CardIcon brand={cardKind(card.number).brand} width={30} height={20} />
      {ORDER.map((part) => (
        <PartField
          key={part}
          {...look}
          part={part}
          register={(name, field) => {
            fields.current[name] = field;
          }}
          onMove={(from, step) => {
            const next = ORDER[ORDER.indexOf(from) + step];
            if (next) fields.current[next]?.focus();
          }}
        />
      ))}
    </View>
  );
}
