import { formatHours } from "@tarvik/utils/dateTime";
import { useMemo } from "react";

import { FormSelect, type FormSelectProps } from "../FormSelect";
import type { SelectOption } from "../Picker";
import { settleBounds, settleTime, timesWithin, TIME_STEP } from "./timeRules";

export interface TimeSelectProps extends Omit<
  FormSelectProps<number>,
  "options" | "value" | "defaultValue" | "onChange"
> {
  /** In hours. All times here are decimal: 9.5 is 09:30. */
  step?: number;
  min?: number;
  max?: number;
  initialValue: number;
  /** Called when somebody picks a time, but not when the limits change it. */
  onChange: (hours: number) => void;
  isTimeDisabled?: (hours: number) => boolean;
  generateLabel?: (hours: number) => string;
}

/** A field that offers the times of a day, step by step between its limits. */
export function TimeSelect({
  step = TIME_STEP,
  min,
  max,
  initialValue,
  onChange,
  isTimeDisabled,
  generateLabel = formatHours,
  ...selectProps
}: TimeSelectProps) {
  const bounds = settleBounds({ min, max }, step);
  const times = useMemo(
    () =>
      timesWithin({ min: bounds.min, max: bounds.max }, step).map(
        (value): SelectOption<number> => ({
          id: String(value),
          label: generateLabel(value),
          value,
        }),
      ),
    [bounds.min, bounds.max, step, generateLabel],
  );
  const options = isTimeDisabled
    ? times.map((option) => ({ ...option, disabled: isTimeDisabled(option.value) }))
    : times;
  const shown = settleTime(initialValue, bounds, step);
  const value = options.find((option) => option.value === shown);

  return (
    <FormSelect
      placeholder={value?.label}
      searchPlaceholder={value?.label}
      {...selectProps}
      options={options}
      value={value}
      onChange={(option) => onChange(option.value)}
    />
  );
}
