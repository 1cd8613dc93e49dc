import { COUNTRIES, type CountryEntry } from "@tarvik/i18n/countries";
import { useLocale } from "@tarvik/i18n/useTranslation";
import { styleFromInputState } from "@tarvik/theme/interactionStyles";
import { tw } from "@tarvik/theme/tw";
import ChevronDown from "lucide-react-native/icons/chevron-down";
import { useEffect, useMemo, useRef, useState } from "react";
import { Pressable, View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { useFieldTexts } from "../Form";
import { Picker, type PickerMode } from "../Picker";
import { Text } from "../Text";
import { TextInput, type TextInputProps } from "../TextInput";
import { useHover } from "../useHover";
import {
  countryToOption,
  findByCallingCode,
  getSelectedCountry,
  orderCountries,
} from "./countryOptions";
import { renderCountryItem } from "./CountryRow";
import { parseStoredNumber, toPhoneValue, type PhoneNumberValue } from "./phoneValue";
import type { PhoneLibrary } from "./types";
import { usePhoneLibrary } from "./usePhoneLibrary";

export type { PhoneNumberValue } from "./phoneValue";

export interface PhoneNumberInputProps extends Omit<
  TextInputProps,
  "onChange" | "style" | "editable" | "ref"
> {
  /** The stored number, in international form. Later changes of this are ignored. */
  number?: string;
  defaultNumber?: string;
  country?: string;
  defaultCountry?: string;
  /** Called without a value if the field contains no number. */
  onChange?: (value?: PhoneNumberValue) => void;
  onCountryChange?: (code: string) => void;
  onDone?: (value?: PhoneNumberValue) => void;
  onDismiss?: (value?: PhoneNumberValue) => void;
  disabled?: boolean;
  mode?: PickerMode;
  titleString?: string;
  doneString?: string;
  cancelString?: string;
  searchPlaceholder?: string;
  inputViewStyle?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
}

const frameLook = {
  base: tw`flex-row items-center overflow-hidden rounded-lg border border-neutral-300 bg-white`,
  disabled: tw`border-neutral-300 bg-neutral-100`,
  hovered: tw`border-neutral-700`,
  focused: tw`border-primary`,
};
const numberLook = {
  base: tw`h-12 flex-1 py-2 pl-2 pr-4 font-semibold text-black ios:leading-none`,
  disabled: tw`text-neutral-900`,
};

/**
 * A field for a phone number, with its country beside it. It reports the number in international
 * form.
 */
export function PhoneNumberInput(props: PhoneNumberInputProps) {
  const library = usePhoneLibrary();
  // A stored number can only be shown once the library is loaded.
  return library ? (
    <PhoneField {...props} library={library} />
  ) : (
    <View style={[frameLook.base, tw`h-[50px]`, props.inputViewStyle]} />
  );
}

function PhoneField({
  library,
  number,
  defaultNumber = "",
  country,
  defaultCountry = "US",
  onChange,
  onCountryChange,
  onDone,
  onDismiss,
  disabled = false,
  mode = "dialog",
  titleString,
  doneString,
  cancelString,
  searchPlaceholder = "Search...",
  inputViewStyle,
  inputStyle,
  onFocus,
  onBlur,
  ...inputProps
}: PhoneNumberInputProps & { library: PhoneLibrary }) {
  const frame = useRef<View>(null);
  const hovered = useHover(frame);
  const [focused, setFocused] = useState(false);
  const [box, setBox] = useState<ViewStyle>();
  const [open, setOpen] = useState(false);

  const [stored] = useState(() => parseStoredNumber(library, number || defaultNumber));
  const [text, setText] = useState<string>(stored?.nationalNumber ?? "");
  const [selected, setSelected] = useState(() =>
    getSelectedCountry(
      stored?.country ?? findByCallingCode(stored?.countryCallingCode) ?? country ?? defaultCountry,
    ),
  );
  const code = selected.value.code;

  const value = useMemo(
    () => toPhoneValue(library, { text, country: code, defaultNumber }),
    [library, text, code, defaultNumber],
  );
  const { locale } = useLocale();
  const options = useMemo(
    () => orderCountries(COUNTRIES, code).map((each) => countryToOption(each, locale)),
    [code, locale],
  );
  const placeholder = useMemo(
    () => library.exampleNumber(code)?.formatNational() ?? "",
    [library, code],
  );

  const report = useRef({ onChange, onCountryChange });
  useEffect(() => {
    report.current = { onChange, onCountryChange };
  });
  useEffect(() => void report.current.onChange?.(value), [value]);
  useEffect(() => void report.current.onCountryChange?.(selected.value.code), [selected]);

  const openList = () => {
    if (mode !== "dropdown") return setOpen(true);
    frame.current?.measureInWindow((left, top, width, height) => {
      setBox({ left, top, width, height: 190 + height });
      setOpen(true);
    });
  };
  const close = (tell?: (value?: PhoneNumberValue) => void) => {
    setOpen(false);
    tell?.(value);
  };

  const state = { focused, hovered, disabled };
  const hangsUnder = open && mode === "dropdown";
  const muted = hangsUnder || disabled;
  const ink = muted ? "text-neutral-900" : "text-black";
  return (
    <View
      ref={frame}
      style={[
        styleFromInputState<ViewStyle>(frameLook, state, inputViewStyle),
        hangsUnder && tw`rounded-b-none`,
      ]}
    >
      <Pressable
        id="country-dropdown-button"
        testID="country-dropdown-button"
        accessibilityRole="button"
        accessibilityLabel={`${selected.value.name} +${selected.value.phone}`}
        aria-expanded={open}
        disabled={disabled}
        onPress={openList}
        style={tw`h-full flex-row items-center pl-4`}
      >
        <Text style={tw`mr-1 text-lg ${muted ? "opacity-75" : "opacity-100"}`}>
          {selected.value.emoji}
        </Text>
        <ChevronDown {...tw`h-4 w-4 ${ink}`} />
        <Text
          id="selected-country-code"
          testID="selected-country-code"
          style={tw`ml-1 text-sm font-semibold ${ink}`}
        >
          +{selected.value.phone}
        </Text>
      </Pressable>
      <TextInput
        id="phone-number-input"
        testID="phone-number-input"
        value={text}
        onChangeText={setText}
        placeholder={placeholder}
        keyboardType="phone-pad"
        inputMode="tel"
        autoComplete="tel"
        textContentType="telephoneNumber"
        autoCapitalize="none"
        returnKeyType="done"
        {...useFieldTexts()}
        {...inputProps}
        editable={!disabled}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
        style={styleFromInputState<TextStyle>(numberLook, state, [tw`text-sm`, inputStyle])}
      />
      <Picker<CountryEntry>
        searchable
        showDropdownFooter
        visible={open}
        options={options}
        selectedValue={selected}
        initialNumToRender={5}
        renderItem={renderCountryItem}
        dropdownViewStyle={box}
        {...{ mode, titleString, doneString, cancelString, searchPlaceholder }}
        onChange={(option) => {
          setSelected(option);
          setOpen(false);
        }}
        onDone={() => close(onDone)}
        onDismiss={() => close(onDismiss)}
      />
    </View>
  );
}
