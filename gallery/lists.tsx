/*
 * Renders rows and lists with fixed sample content, from single tappable rows to actions,
 * features, steps, a place and reviews. There are two ways of feeding them: the ListItem parts are
 * nested by hand as children, while ActionList, FeatureList and StepList take arrays of objects
 * that carry their icons as ready elements. The page keeps no state, and its press handlers all
 * lead to one empty function. What varies is the content: long words, optional parts left out, and
 * colours set by the caller.
 */
import { ActionList } from "@tarvik/rn-components/ActionList";
import { Badge } from "@tarvik/rn-components/Badge";
import { FeatureList } from "@tarvik/rn-components/FeatureList";
import {
  ListItemAction,
  ListItemActionIcon,
  ListItemActionIconSkeleton,
  ListItemActionSkeleton,
  ListItemActionText,
  ListItemActionTextSkeleton,
  ListItemButton,
  ListItemButtonSkeleton,
  ListItemIcon,
  ListItemIconSkeleton,
  ListItemText,
  ListItemTextSkeleton,
} from "@tarvik/rn-components/ListItem";
import { PlaceListItem } from "@tarvik/rn-components/PlaceList";
import { Review } from "@tarvik/rn-components/Review";
import { StepList } from "@tarvik/rn-components/StepList";
import { theme } from "@tarvik/theme/theme";
import ChevronRight from "lucide-react-native/icons/chevron-right";
import CreditCard from "lucide-react-native/icons/credit-card";
import LogOut from "lucide-react-native/icons/log-out";
import Luggage from "lucide-react-native/icons/luggage";
import QrCode from "lucide-react-native/icons/qr-code";
import ShieldCheck from "lucide-react-native/icons/shield-check";
import { View } from "react-native";

import { Case, Page } from "./_layout";

/**
 * Stands in wherever a row wants a press handler, so that rows can be pressed without leading
 * anywhere. Defined outside the component, it is the same function at each render.
 */
const nothing = () => {};

/**
 * The placeholder repeats the real row above it part by part and in the same order: icon, text,
 * then an action made of text and icon. Its bare text flag is the counterpart of the real row's
 * second line, "Expires 08/29". When a part is added to one of the two, add it to the other as
 * well, or they can no longer be compared. The row after them has neither icon nor action, but
 * adds a label and long German compounds that offer no space to wrap at.
 */
export default function ListsPage() {
  // The entries of ActionList go from bare to full: the first has only a label, an icon and a
  // handler, the second adds a description and a badge, the third a colour. That red is given
  // twice, once for the entry and once on the icon, because the icon element is made here; change
  // both together. The reviews differ in the same spirit: the first has a lower-case name, a half
  // step in its rating (4.5) and feedback, the second a long hyphenated name, a whole 5 and no
  // feedback.
  return (
    <Page title="Lists">
      <Case name="ListItemButton and its placeholder">
        <View>
          <ListItemButton onPress={nothing}>
            <ListItemIcon>
              <CreditCard />
            </ListItemIcon>
            <ListItemText title="Visa ending 4242" text="Expires 08/29" />
            <ListItemAction>
              <ListItemActionText>Change</ListItemActionText>
              <ListItemActionIcon>
                <ChevronRight />
              </ListItemActionIcon>
            </ListItemAction>
          </ListItemButton>
          <ListItemButtonSkeleton>
            <ListItemIconSkeleton />
            <ListItemTextSkeleton text />
            <ListItemActionSkeleton>
              <ListItemActionTextSkeleton />
              <ListItemActionIconSkeleton />
            </ListItemActionSkeleton>
          </ListItemButtonSkeleton>
        </View>
        <ListItemButton onPress={nothing}>
          <ListItemText
            title="Gepäckaufbewahrungsmöglichkeiten in Bahnhofsnähe"
            label="Beliebt"
            text="Alle Aufbewahrungsstellen mit verlängerten Öffnungszeiten"
          />
        </ListItemButton>
      </Case>
      <Case name="ActionList">
        <ActionList
          actions={[
            { label: "Payment methods", icon: <CreditCard />, onPress: nothing },
            {
              label: "Bag protection",
              description: "What is covered, and how to claim",
              icon: <ShieldCheck />,
              badge: <Badge text="New" />,
              onPress: nothing,
            },
            {
              label: "Log out",
              color: theme.color("red-700"),
              icon: <LogOut color={theme.color("red-700")} />,
              onPress: nothing,
            },
          ]}
        />
      </Case>
      <Case name="FeatureList">
        <FeatureList
          separator
          features={[
            {
              title: "Every bag is protected",
              description: "Up to $10,000 from drop-off to pick-up.",
              illustration: <ShieldCheck color={theme.color("primary")} />,
            },
            {
              title: "Bags of any size",
              description: "A backpack costs the same as a suitcase.",
              illustration: <Luggage color={theme.color("primary")} />,
            },
          ]}
        />
      </Case>
      <Case name="StepList">
        <StepList
          steps={[
            {
              title: "Show your code",
              description: "The store scans it when you arrive.",
              illustration: <QrCode color={theme.color("primary")} />,
            },
            {
              title: "Leave your bags",
              description: "Each gets a numbered seal.",
              illustration: <Luggage color={theme.color("primary")} />,
            },
          ]}
        />
      </Case>
      <Case name="PlaceListItem">
        <PlaceListItem id="1" title="Gare du Nord" subtitle="Paris, France" onPress={nothing} />
      </Case>
      <Case name="Review">
        <Review
          name="amélie laurent"
          date="march 2026"
          rating={4.5}
          feedback="Two minutes from the platform, and they were still there when our train came in late."
        />
        <Review name="Bernhard-Maximilian Oberstetter" date="february 2026" rating={5} />
      </Case>
    </Page>
  );
}
