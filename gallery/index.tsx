/// <reference types="expo/types/metro-require" />

import { ListItemActionIcon, ListItemButton, ListItemText } from "@tarvik/rn-components/ListItem";
import { Image } from "@tarvik/rn-components/Image";
import { Logo } from "@tarvik/rn-components/Logo";
import { Separator } from "@tarvik/rn-components/Separator";
import { tw } from "@tarvik/theme/tw";
import { router } from "expo-router";
import ChevronRight from "lucide-react-native/icons/chevron-right";
import { Fragment } from "react";
import { ScrollView, View } from "react-native";

import names from "../docs/pictures.json";
import { Page } from "./_layout";

/**
 * Metro resolves this call while bundling, so its arguments have to stay literals. The false keeps
 * subfolders out, and the pattern admits only names ending in .webp. The result is a function that
 * takes keys starting with "./", which is why the page asks for `./${name}.webp` and not for a
 * path with ../docs in it.
 */
const pictures = require.context("../docs", false, /\.webp$/);

/**
 * The first string of a pair does three jobs: it is the React key, the row's title and the route
 * that a press pushes. So "typography" opens /typography and shows as "Typography", capitalised by
 * style alone. It must be unique and match the route's spelling exactly; the second string is only
 * shown.
 */
const families: [path: string, content: string][] = [
  ["typography", "Titles, paragraphs, labels, captions"],
  ["buttons", "Buttons in every variant and state"],
  ["navigation", "Round buttons, headers, tabs"],
  ["toasts", "Short messages at the top"],
  ["media", "Logo, loader mark, avatars, drawings"],
  ["feedback", "Alerts, banners, empty states, placeholders"],
  ["ratings", "Stars, tags, badges, labelled values"],
  ["lists", "Rows, lists, reviews and their placeholders"],
  ["prices", "Price breakdowns and tables"],
  ["accounts", "Cards around the account, ways on"],
  ["payments", "Card form, wallet, card brands"],
  ["sliders", "Pictures to swipe through"],
  ["bags", "Bag counters, locker sizes, store badges"],
  ["overlays", "Modals, popups, slide-ins, panels, tooltips"],
  ["inputs", "Text, phone, code and select fields"],
  ["selection", "Switches, counters, boxes, chips"],
  ["dates", "Calendar and date-time picker"],
  ["folding", "Accordion, growing views, steps"],
  ["places", "Place field, near me"],
  ["map", "A map with hundreds of stores"],
];

export default function GalleryIndex() {
  // The tabIndex lets keyboard users on the web focus the picture strip and scroll it, though its
  // scroll bar is hidden; spreading it from an object avoids TypeScript's check for unknown props.
  // In the rows below, the key sits on the Fragment because a row and its separator are siblings
  // made by one entry.
  return (
    <Page title="Components">
      <Logo width={120} height={36} />
      <ScrollView
        contentContainerStyle={tw`gap-x-3`}
        horizontal
        showsHorizontalScrollIndicator={false}
        {...{ tabIndex: 0 }}
      >
        {names.map((name) => (
          <View key={name} style={tw`overflow-hidden rounded-lg border border-neutral-200`}>
            <Image
              alt={name.replaceAll("-", " ")}
              source={pictures(`./${name}.webp`)}
              style={{ width: 195, height: 422 }}
            />
          </View>
        ))}
      </ScrollView>
      <View>
        {families.map(([path, content]) => (
          <Fragment key={path}>
            <ListItemButton onPress={() => router.push(`/${path}`)}>
              <ListItemText title={path} titleStyle={tw`capitalize`} text={content} />
              <ListItemActionIcon>
                <ChevronRight />
              </ListItemActionIcon>
            </ListItemButton>
            <Separator />
          </Fragment>
        ))}
      </View>
    </Page>
  );
}
