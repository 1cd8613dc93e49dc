import * as typography from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { View } from "react-native";

import { Case, Page } from "./_layout";

const { Title1, Title2, Title3, Title4, Title5, Title6 } = typography;
const { Paragraph1, Paragraph2, Label1, Label2, Label3, Caption } = typography;

const samples = { Title1, Title2, Title3, Title4, Title5, Title6 };
const texts = { Paragraph1, Paragraph2, Label1, Label2, Label3, Caption };

export default function TypographyPage() {
  return (
    <Page title="Typography">
      {Object.entries(samples).map(([name, Sample]) => (
        <Case key={name} name={name}>
          <Sample>Drop your bags, see the city</Sample>
        </Case>
      ))}
      {Object.entries(texts).map(([name, Sample]) => (
        <Case key={name} name={name}>
          <Sample>
            Leave your luggage near the station and walk in with a code. Gepäckaufbewahrung in
            Bahnhofsnähe, täglich von 08:00 bis 22:30 Uhr.
          </Sample>
        </Case>
      ))}
      <Case name="a run inside a paragraph keeps its colour">
        <View>
          <Paragraph1 style={tw`text-neutral-800`}>
            Free cancellation <Label1 style={tw`font-bold`}>until drop-off</Label1>, or{" "}
            <Label1 style={tw`text-primary`}>read more</Label1>
          </Paragraph1>
        </View>
      </Case>
    </Page>
  );
}
