import {
  PriceQuoteItem,
  PriceQuoteTotal,
  PriceQuoteTotalSkeleton,
} from "@tarvik/rn-components/PriceQuoteItem";
import { tw } from "@tarvik/theme/tw";
import Info from "lucide-react-native/icons/info";
import { View } from "react-native";

import { Case, Page } from "./_layout";

export default function PricesPage() {
  return (
    <Page title="Prices">
      <Case name="PriceQuoteItem, PriceQuoteTotal">
        <View style={tw`gap-y-2`}>
          <PriceQuoteItem label="2 bags × 1 day" value="$13.80" />
          <PriceQuoteItem label="Service fee" value="$2.60" onPress={() => {}}>
            <Info {...tw`h-5 w-5 text-neutral-800`} />
          </PriceQuoteItem>
          <PriceQuoteItem
            label="Gepäckschutz für besonders wertvolle Gegenstände"
            subLabel="Bis 10.000 € je Gepäckstück"
            value="$4.00"
          />
          <PriceQuoteItem label="Discount" value="-$2.00" valueStyle={tw`text-green-700`} />
          <PriceQuoteTotal label="Total" value="$18.40" />
        </View>
      </Case>
      <Case name="PriceQuoteTotalSkeleton">
        <PriceQuoteTotalSkeleton />
      </Case>
    </Page>
  );
}
