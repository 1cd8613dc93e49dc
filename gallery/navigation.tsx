/*
 * Shows round buttons, screen headers, tabs and a navigation bar with fixed content. Only
 * TabSelector is live: it reads and sets the one piece of state here, while the other handlers do
 * nothing. The headers are filled in three ways, by title and text, by elements placed in slots,
 * and by a breadcrumb. Note that Map is an icon in this module and hides JavaScript's built-in
 * Map.
 */
import { FAB } from "@tarvik/rn-components/FAB";
import { Logo } from "@tarvik/rn-components/Logo";
import {
  NavigationBar,
  NavigationBarBrand,
  NavigationBarLink,
} from "@tarvik/rn-components/NavigationBar";
import {
  ScreenHeader,
  ScreenHeaderIcon,
  ScreenHeaderText,
  ScreenHeaderTextSkeleton,
} from "@tarvik/rn-components/ScreenHeader";
import { Tabs } from "@tarvik/rn-components/Tabs";
import { TabSelector } from "@tarvik/rn-components/TabSelector";
import { tw } from "@tarvik/theme/tw";
import Bell from "lucide-react-native/icons/bell";
import CreditCard from "lucide-react-native/icons/credit-card";
import Gift from "lucide-react-native/icons/gift";
import Heart from "lucide-react-native/icons/heart";
import List from "lucide-react-native/icons/list";
import Map from "lucide-react-native/icons/map";
import Share from "lucide-react-native/icons/share";
import User from "lucide-react-native/icons/user";
import { useState } from "react";
import { ScrollView, View } from "react-native";

import { Case, Page } from "./_layout";

/**
 * Keeps the buttons and links pressable without navigating. The disabled and the busy FAB get no
 * handler at all.
 */
const nothing = () => {};

/**
 * The headers carry a negative side margin, which lets them run wider than the other content of
 * their case. The navigation bar has a fixed width of 720 inside a horizontal ScrollView, so on a
 * narrow window it can be scrolled sideways instead of being squeezed.
 */
export default function NavigationPage() {
  // Holds the value of the active item, not its label, so it has to be "list" or "map" and never
  // "List". Nothing else on the page reads it: switching moves the selection but shows no other
  // content.
  const [view, setView] = useState("list");
  // Icons are handed over in two forms that can't be swapped: TabSelector takes the component
  // itself (icon: List), Tabs takes a finished element (icon: <User />). In the header with slots,
  // the placeholder goes into the same center slot as the real text, so the two can be compared in
  // place; its right slot is left empty.
  return (
    <Page title="Navigation">
      <Case name="FAB: raised, flat, disabled, busy">
        <View style={tw`flex-row gap-x-4`}>
          <FAB accessibilityLabel="Favourite" onPress={nothing}>
            <Heart />
          </FAB>
          <FAB accessibilityLabel="Share" shadow={false} onPress={nothing}>
            <Share />
          </FAB>
          <FAB accessibilityLabel="Share" disabled>
            <Share />
          </FAB>
          <FAB accessibilityLabel="Favourite" loading>
            <Heart />
          </FAB>
        </View>
      </Case>
      <Case name="ScreenHeader with a title">
        <ScreenHeader
          onGoBack={nothing}
          title="Payment methods"
          text="Cards that you have used before. Remove those you no longer need."
          viewStyle={tw`-mx-5`}
        />
      </Case>
      <Case name="ScreenHeader with slots, and its placeholder">
        <ScreenHeader
          onGoBack={nothing}
          center={<ScreenHeaderText>Aufbewahrung am Hauptbahnhof Süd</ScreenHeaderText>}
          right={
            <ScreenHeaderIcon>
              <Bell />
            </ScreenHeaderIcon>
          }
          viewStyle={tw`-mx-5`}
        />
        <ScreenHeader
          onGoBack={nothing}
          center={<ScreenHeaderTextSkeleton />}
          viewStyle={tw`-mx-5`}
        />
      </Case>
      <Case name="ScreenHeader of wide windows">
        <ScreenHeader
          size="sm"
          onGoBack={nothing}
          breadcrumbStep={[{ name: "Search" }, { name: "Store" }, { name: "Book", active: true }]}
          title="Book your stay"
          viewStyle={tw`-mx-5`}
        />
      </Case>
      <Case name="TabSelector">
        <TabSelector
          activeItem={view}
          onSelect={setView}
          items={[
            { text: "List", value: "list", icon: List },
            { text: "Map", value: "map", icon: Map },
          ]}
        />
      </Case>
      <Case name="Tabs">
        <Tabs
          items={[
            { label: "Profile", icon: <User />, onPress: nothing },
            { label: "Payments", icon: <CreditCard />, onPress: nothing },
            { label: "Credits", icon: <Gift />, notificationCount: 3, onPress: nothing },
          ]}
        />
      </Case>
      <Case name="NavigationBar of wide windows">
        <ScrollView horizontal>
          <NavigationBar style={tw`w-[720px]`}>
            <NavigationBarBrand onPress={nothing}>
              <Logo width={120} height={36} />
            </NavigationBarBrand>
            <View style={tw`flex-row`}>
              <NavigationBarLink text="Search" active onPress={nothing} />
              <NavigationBarLink text="Bookings" onPress={nothing} />
            </View>
          </NavigationBar>
        </ScrollView>
      </Case>
    </Page>
  );
}
