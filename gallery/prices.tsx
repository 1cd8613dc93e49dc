import {
  PriceQuoteItem,
  PriceQuoteTotal,
  PriceQuoteTotalSkeleton,
} from "@tarvik/rn-components/PriceQuoteItem";
import { Table, TableCols, TableRow, TableRows } from "@tarvik/rn-components/Table";
import { tw } from "@tarvik/theme/tw";
import { theme } from "@tarvik/theme/theme";
import Info from "lucide-react-native/icons/info";
import { View } from "react-native";

import { Case, Page } from "./_layout";

const border = { borderWidth: 1, borderColor: theme.color("neutral-300") };
const prices = [
  ["1 bag", "$6.90", "$34.50"],
  ["2 bags", "$13.80", "$69.00"],
];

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
      <Case name="Table with borders">
        <Table borderStyle={border} style={tw`border-b border-l border-neutral-300`}>
          <TableRow data={["Bags", "Day", "Week"]} textStyle={tw`p-2 font-bold`} />
          <TableRows data={prices} textStyle={tw`p-2`} />
        </Table>
      </Case>
      <Case name="TableRows with separators, TableCols">
        <Table style={tw`gap-4`}>
          <TableRows data={prices} flexArr={[2, 1, 1]} separator textStyle={tw`py-3`} />
          <TableCols data={prices} heightArr={[32, 32, 32]} />
        </Table>
      </Case>
    </Page>
  );
}
