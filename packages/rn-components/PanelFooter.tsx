import { tw } from "@tarvik/theme/tw";
import { View } from "react-native";

import { Button } from "./Button";
import type { PanelStepProps } from "./PanelStep";
import { Label2, Paragraph1, Paragraph2 } from "./typography";

const fullWidth = "w-full md:w-auto";

export function PanelFooter({
  style,
  description,
  descriptionCTA,
  onDescriptionCTAClick,
  descriptionDisabled,
  summary,
  actionCTA,
  onActionClick,
  actionCTAIcon,
  actionCTADisabled,
  actionCTALoading,
  secondaryActionCTA,
  secondaryActionProps,
}: PanelStepProps) {
  const group = tw`${fullWidth} items-center md:flex-row`;
  return (
    <View
      style={[tw`w-full items-center bg-white px-6 py-4 md:flex-row md:justify-between`, style]}
    >
      <View style={group}>
        {secondaryActionProps?.onPress && secondaryActionCTA ? (
          <Button
            {...secondaryActionProps}
            variant={secondaryActionProps.variant ?? "secondary"}
            viewStyle={[
              tw`${fullWidth} mb-4 md:mb-0`,
              secondaryActionProps.disabled && tw`opacity-50`,
            ]}
          >
            {secondaryActionCTA}
          </Button>
        ) : null}
        {description ? (
          <Paragraph1 style={tw`mb-3 text-left text-neutral-800 md:mb-0`}>{description}</Paragraph1>
        ) : null}
        {onDescriptionCTAClick && descriptionCTA ? (
          <Button
            variant="ghost"
            disabled={descriptionDisabled}
            onPress={onDescriptionCTAClick}
            viewStyle={tw`md:ml-2`}
          >
            <Label2>{descriptionCTA}</Label2>
          </Button>
        ) : null}
      </View>
      <View style={group}>
        {summary ? (
          <Paragraph2 style={tw`mb-4 text-left text-neutral-900 md:mb-0 md:mr-4`}>
            {summary}
          </Paragraph2>
        ) : null}
        {onActionClick && actionCTA ? (
          <Button
            Icon={actionCTAIcon}
            iconPosition="before"
            loading={actionCTALoading}
            disabled={actionCTADisabled}
            onPress={onActionClick}
            viewStyle={[tw`${fullWidth}`, actionCTADisabled && tw`opacity-50`]}
          >
            {actionCTA}
          </Button>
        ) : null}
      </View>
    </View>
  );
}
