import { useState } from "react";
import { View } from "react-native";
import Plus from "lucide-react-native/icons/plus";

import type { Variant } from "@tarvik/flags/types";
import { useVariantOverrides } from "@tarvik/flags/useVariantOverrides";
import { useVariants } from "@tarvik/flags/useVariants";
import { Button } from "@tarvik/rn-components/Button";
import { Input } from "@tarvik/rn-components/Input";
import { Text } from "@tarvik/rn-components/Text";
import { Label2, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { SectionAccordion } from "./SectionAccordion";

function parsePayload(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

/** Lists the experiments that this run of the app knows, and can override their variants. */
export function FeatureFlagsDevTools() {
  const variants = useVariants.useVariants();
  const { overrides, addOverride, removeOverride, clear } = useVariantOverrides();
  const keys = [...new Set([...Object.keys(variants), ...Object.keys(overrides)])].sort();

  return (
    <>
      <Paragraph2>
        Use this to override feature flags coming from Amplitude Experiment. Overrides are
        highlighted in<Text style={tw`text-orange-700`}> orange</Text>. Overrides without a value
        from Amplitude Experiment are highlighted in
        <Text style={tw`text-yellow-700`}> yellow</Text>.
      </Paragraph2>
      {keys.map((key) => (
        <FeatureFlagItem
          key={key}
          flagName={key}
          value={{ originalValue: variants[key], overrideValue: overrides[key] }}
          onValueChange={(variant) => addOverride(key, variant)}
          onRemoveOverride={() => removeOverride(key)}
        />
      ))}
      {Object.keys(overrides).length > 0 && (
        <Button variant="secondary" onPress={clear}>
          Clear Overrides
        </Button>
      )}
      <SectionAccordion title="Add a flag" icon={<Plus />}>
        <AddFeatureFlag onAdd={addOverride} />
      </SectionAccordion>
    </>
  );
}

interface ItemProps {
  flagName: string;
  /** The variant from the service, and the one that overrides it. */
  value: { originalValue?: Variant; overrideValue?: Variant };
  onValueChange: (variant: Variant) => void;
  onRemoveOverride: () => void;
}

export function FeatureFlagItem({ flagName, value, onValueChange, onRemoveOverride }: ItemProps) {
  const { originalValue, overrideValue } = value;
  const shown = overrideValue ?? originalValue;
  const [text, setText] = useState(shown?.value ?? "");
  const [payload, setPayload] = useState(shown?.payload ? JSON.stringify(shown.payload) : "");

  const borderOf = (member: keyof Variant) => {
    if (!overrideValue?.[member]) return undefined;
    return originalValue?.[member] ? tw`border-orange-700` : tw`border-yellow-700`;
  };
  const store = () => onValueChange({ value: text.trim(), payload: parsePayload(payload) });

  return (
    <View style={tw`gap-2`}>
      <Label2 style={tw`font-bold`}>{flagName}</Label2>
      <Input
        accessibilityLabel={`${flagName} value`}
        autoCapitalize="none"
        placeholder="value"
        value={text}
        onChangeText={setText}
        onBlur={store}
        inputStyle={borderOf("value")}
      />
      <Input
        accessibilityLabel={`${flagName} payload`}
        autoCapitalize="none"
        multiline
        placeholder="payload"
        value={payload}
        onChangeText={setPayload}
        onBlur={store}
        inputStyle={borderOf("payload")}
      />
      {overrideValue && (
        <Button variant="ghost" onPress={onRemoveOverride}>
          Remove override
        </Button>
      )}
    </View>
  );
}

function AddFeatureFlag({ onAdd }: { onAdd: (key: string, variant: Variant) => void }) {
  const [key, setKey] = useState("");
  const [value, setValue] = useState("");
  const [payload, setPayload] = useState("");
  const add = () =>
    onAdd(key.trim(), {
      value: value.trim(),
      payload: payload ? parsePayload(payload) : undefined,
    });
  return (
    <>
      <Input autoCapitalize="none" placeholder="key" value={key} onChangeText={setKey} />
      <Input autoCapitalize="none" placeholder="value" value={value} onChangeText={setValue} />
      <Input
        autoCapitalize="none"
        multiline
        placeholder="payload"
        value={payload}
        onChangeText={setPayload}
      />
      <Button disabled={!key.trim() || !value.trim()} onPress={add}>
        Add
      </Button>
    </>
  );
}
