import { render, screen } from "@testing-library/react-native";
import { ScrollView, StyleSheet, View } from "react-native";

import { Table, TableCell, TableCols, TableRow, TableRows, TableWrapper } from "./Table";

const border = { borderWidth: 2 };
const styleOf = (text: string, levels = 1) => {
  let node = screen.getByText(text).parent!;
  for (let level = 0; level < levels;) {
    node = node.parent!;
    if (typeof node.type === "string") level += 1;
  }
  return StyleSheet.flatten(node.props.style);
};

test.each([
  ["no size or style fills its row", {}, { flexGrow: 1 }],
  [
    "just a style doesn't fill its row",
    { style: { padding: 3 } },
    { flexGrow: undefined, padding: 3 },
  ],
  ["sizes of 0 fills its row", { width: 0, height: 0, flex: 0 }, { width: undefined, flexGrow: 1 }],
  ["a border is black by default", { borderStyle: border }, { borderColor: "#000" }],
])("a cell with %s", (_, props, expected) => {
  render(<TableCell data="Cell" {...props} />);
  const style = styleOf("Cell") as Record<string, unknown>;
  expect(Object.keys(expected).map((name) => style[name])).toEqual(Object.values(expected));
});

test("rows and columns show their data, and get the table's border", () => {
  render(
    <Table borderStyle={border}>
      Bare text
      <TableRow data={["Size", <View key="own" testID="own" />]} widthArr={[80]} height={30} />
      <ScrollView>
        <TableWrapper borderStyle={{ borderWidth: 1, borderColor: "red" }}>
          <TableRows data={[["S"], ["M"], ["L"]]} flexArr={[2]} separator />
          <TableCols data={[["a", "b"], ["c"]]} widthArr={[50]} heightArr={[20, 40]} />
          <TableCols data={[["wide"]]} flexArr={[2]} />
        </TableWrapper>
      </ScrollView>
    </Table>,
  );
  expect(screen.queryByText("Bare text")).toBeNull();
  expect(screen.getByTestId("own")).toBeVisible();
  expect(styleOf("Size")).toMatchObject({ width: 80, height: 30, borderTopWidth: 2 });
  expect(styleOf("M")).toMatchObject({ flex: 2, borderTopWidth: 1, borderColor: "red" });
  expect(["S", "M", "L"].map((text) => styleOf(text, 2).borderTopWidth)).toEqual([undefined, 1, 1]);
  expect(styleOf("b")).toMatchObject({ width: 50, height: 40 });
  expect(styleOf("c")).toMatchObject({ height: 20 });
  expect(styleOf("c", 2)).toMatchObject({ flexGrow: 1 });
  // With a `flexGrow` of its own, the column would ignore its `flex`.
  expect(styleOf("wide", 2)).toEqual({ flex: 2 });
});
