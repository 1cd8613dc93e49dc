import { tw } from "@tarvik/theme/tw";
import Check from "lucide-react-native/icons/check";
import { Fragment } from "react";
import { View } from "react-native";

import { Text } from "./Text";

export type StepperState = "previous" | "active" | "upcoming" | "error" | "disabled";

export interface StepperStep {
  label?: string;
  state: StepperState;
}

const looks: Record<StepperState, { circle: string; sign: string; label: string }> = {
  previous: { circle: "border-black bg-white", sign: "text-black", label: "text-black" },
  active: { circle: "border-primary bg-primary", sign: "text-white", label: "text-black" },
  error: { circle: "border-red-700 bg-white", sign: "text-red-700", label: "text-red-700" },
  disabled: {
    circle: "border-neutral-300 bg-white",
    sign: "text-neutral-300",
    label: "text-neutral-300",
  },
  upcoming: {
    circle: "border-neutral-700 bg-white",
    sign: "text-neutral-800",
    label: "text-neutral-800",
  },
};

function Marker({ state, number }: { state: StepperState; number: number }) {
  const { circle, sign } = looks[state] ?? looks.upcoming;
  return (
    <View style={tw`h-4 w-4 items-center justify-center rounded-full border ${circle}`}>
      {state === "previous" ? (
        <Check {...tw`h-3 w-3 ${sign}`} />
      ) : (
        <Text style={tw`text-[10px] font-semibold leading-[14px] ${sign}`}>
          {state === "error" ? "!" : number}
        </Text>
      )}
    </View>
  );
}

/** A row of numbered steps with lines between them. Their colours show which are done. */
export function Stepper({ steps }: { steps: StepperStep[] }) {
  const reached = steps.findIndex(({ state }) => state === "active" || state === "error");
  return (
    <View style={tw`flex-row items-start justify-center px-3.5`}>
      {steps.map(({ label, state }, index) => (
        <Fragment key={index}>
          {index > 0 && (
            <View
              style={tw`mt-2 h-px flex-1 ${index <= reached ? "bg-primary" : "bg-neutral-300"}`}
            />
          )}
          <View aria-disabled={state === "disabled"} style={tw`w-4 items-center`}>
            <Marker state={state} number={index + 1} />
            {label ? (
              <Text
                style={tw`mt-2 w-20 text-center text-xs font-semibold ${(looks[state] ?? looks.upcoming).label}`}
              >
                {label}
              </Text>
            ) : null}
          </View>
        </Fragment>
      ))}
    </View>
  );
}
