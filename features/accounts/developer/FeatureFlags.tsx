import { useState } from "react";
import { View } from "react-native";
import ToggleRight from "lucide-react-native/icons/toggle-right";

import { ConfigValue, FeatureFlag } from "@tarvik/config/keys";
import type { SettingValue } from "@tarvik/flags/types";
import { useFeatureFlagOverrides } from "@tarvik/flags/useFeatureFlagOverrides";
import { useFeatureFlags } from "@tarvik/flags/useFeatureFlags";
import { useFeatureFlagUserMatchers } from "@tarvik/flags/useFeatureFlagUserMatchers";
import { SectionAccordion } from "@tarvik/rn-app/developer/SectionAccordion";
import { Button } from "@tarvik/rn-components/Button";
import { Checkbox } from "@tarvik/rn-components/Checkbox";
import { Input, type InputProps } from "@tarvik/rn-components/Input";
import { Text } from "@tarvik/rn-components/Text";
import { Label2, Paragraph2, Title6 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

const enums = { flags: FeatureFlag, config: ConfigValue };

/** Overrides remote settings on this device. */
export function FeatureFlags() {
  return (
    <SectionAccordion title="Feature Flags (ConfigCat)" icon={<ToggleRight />}>
      <Overrides />
    </SectionAccordion>
  );
}

function Overrides() {
  const { featureFlags = {} } = useFeatureFlags({ ...useFeatureFlagUserMatchers(), enums });
  const { flagOverrides, addFlag, removeFlag, clear } = useFeatureFlagOverrides();
  const keys = new Set([...Object.keys(featureFlags), ...Object.keys(flagOverrides)]);

  return (
    <>
      <Paragraph2>
        Use this to override feature flags coming from ConfigCat. Overrides are highlighted in
        <Text style={tw`text-pink-600`}> pink</Text>. Overrides without a value from ConfigCat are
        highlighted in<Text style={tw`text-yellow-700`}> yellow</Text>.
      </Paragraph2>
      {[...keys].map((key) => (
        <FeatureFlagItem
          key={key}
          name={key}
          originalValue={featureFlags[key]}
          overrideValue={flagOverrides[key]}
          onChange={(value) =>
            value === featureFlags[key] ? removeFlag(key) : addFlag(key, value)
          }
        />
      ))}
      <Button variant="secondary" onPress={clear}>
        Clear Overrides
      </Button>
      <Title6>Add a flag</Title6>
      <SectionAccordion title="Text flag">
        <AddFeatureFlagText onAdd={addFlag} />
      </SectionAccordion>
      <SectionAccordion title="Boolean flag">
        <AddFeatureFlagBoolean onAdd={addFlag} />
      </SectionAccordion>
    </>
  );
}

interface ItemProps {
  name: string;
  originalValue?: SettingValue;
  overrideValue?: SettingValue;
  onChange: (value: SettingValue) => void;
}

function FeatureFlagItem({ name, originalValue, overrideValue, onChange }: ItemProps) {
  const value = overrideValue ?? originalValue ?? "";
  const isOverridden = overrideValue !== undefined;
  const hasOriginal = originalValue !== undefined;
  const border = isOverridden && (hasOriginal ? tw`border-pink-600` : tw`border-yellow-700`);
  return (
    <View style={tw`gap-2`}>
      <Label2 style={tw`font-bold`}>{name}</Label2>
      {typeof value === "boolean" ? (
        <Checkbox accessibilityLabel={name} value={value} onValueChange={onChange} style={border} />
      ) : (
        <TextValue
          // When an override is cleared, the new key makes the field show the remote value again.
          key={String(value)}
          accessibilityLabel={name}
          initialValue={String(value)}
          onChange={onChange}
          inputStyle={border}
        />
      )}
    </View>
  );
}

interface TextValueProps extends Pick<InputProps, "accessibilityLabel" | "inputStyle"> {
  initialValue: string;
  onChange: (value: string) => void;
}

function TextValue({ initialValue, onChange, ...props }: TextValueProps) {
  const [text, setText] = useState(initialValue);
  return (
    <Input
      {...props}
      autoCapitalize="none"
      multiline
      value={text}
      onChangeText={setText}
      onBlur={() => onChange(text.trim())}
    />
  );
}

interface AddProps {
  onAdd: (key: string, value: SettingValue) => void;
}

function AddFeatureFlagText({ onAdd }: AddProps) {
  const [key, setKey] = useState("");
  const [value, setValue] = useState("");
  const add = () => {
    if (key.trim() && value.trim()) onAdd(key.trim(), value.trim());
  };
  return (
    <>
      <Input autoCapitalize="none" placeholder="key" value={key} onChangeText={setKey} />
      <Input
        autoCapitalize="none"
        multiline
        placeholder="value"
        value={value}
        onChangeText={setValue}
      />
      <Button onPress={add}>Add</Button>
    </>
  );
}

function AddFeatureFlagBoolean({ onAdd }: AddProps) {
  const [key, setKey] = useState("");
  const [value, setValue] = useState(true);
  const add = () => {
    if (key.trim()) onAdd(key.trim(), value);
  };
  return (
    <>
      <Input autoCapitalize="none" placeholder="key" value={key} onChangeText={setKey} />
      <Checkbox accessibilityLabel="value" value={value} onValueChange={setValue} />
      <Button onPress={add}>Add</Button>
    </>
  );
}
