import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import ThumbsDown from "lucide-react-native/icons/thumbs-down";
import ThumbsUp from "lucide-react-native/icons/thumbs-up";
import { useState } from "react";
import { Pressable, View } from "react-native";

import { chosenState } from "./chosenState";
import { Text } from "./Text";

export interface ThumbsSurveyProps {
  question: string;
  onPressed: (answer: boolean) => void;
}

/** A question with a thumbs-up and a thumbs-down button. */
export function ThumbsSurvey({ question, onPressed }: ThumbsSurveyProps) {
  const [held, setHeld] = useState<boolean>();
  return (
    <View style={tw`items-center gap-5`}>
      <Text style={tw`text-center text-base`}>{question}</Text>
      <View style={tw`flex-row gap-4`}>
        {[true, false].map((answer) => {
          const Icon = answer ? ThumbsUp : ThumbsDown;
          return (
            <Pressable
              key={String(answer)}
              accessibilityRole="button"
              accessibilityLabel={answer ? "👍" : "👎"}
              {...chosenState(held === answer)}
              onPress={() => {
                setHeld(answer);
                onPressed(answer);
              }}
              style={tw`rounded-full p-3 ${held === answer ? "bg-primary-700" : "bg-neutral-100"}`}
            >
              <Icon {...tw`h-6 w-6`} color={theme.color(held === answer ? "white" : "primary")} />
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}
