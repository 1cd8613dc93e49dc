import { tw } from "@tarvik/theme/tw";
import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode } from "react";
import {
  ScrollView,
  View,
  type ColorValue,
  type StyleProp,
  type TextProps,
  type TextStyle,
  type ViewStyle,
} from "react-native";

import { Text } from "./Text";

export interface TableBorder {
  borderWidth?: number;
  borderColor?: ColorValue;
}

/** The properties of a cell. Rows and columns pass on those that they don't use themselves. */
interface CellProps extends Omit<TextProps, "style" | "children"> {
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  borderStyle?: TableBorder;
}

interface FrameProps {
  style?: StyleProp<ViewStyle>;
  borderStyle?: TableBorder;
  children?: ReactNode;
}

function withBorder(
  children: ReactNode,
  borderStyle: TableBorder | undefined,
  takesBorder: (child: ReactElement) => boolean,
) {
  return Children.toArray(children)
    .filter((child) => isValidElement<{ borderStyle?: TableBorder }>(child))
    .map((child) => (takesBorder(child) ? cloneElement(child, { borderStyle }) : child));
}

/**
 * Passes its border on to the rows and columns in it. Cells only have a top and a right border, so
 * use `style` for the table's left and bottom ones.
 */
export function Table({ style, borderStyle, children }: FrameProps) {
  const isPart = (child: ReactElement) => child.type !== ScrollView;
  return <View style={style}>{withBorder(children, borderStyle, isPart)}</View>;
}

/** The same for rows and columns in a scroll view inside the table. */
export function TableWrapper({ style, borderStyle, children }: FrameProps) {
  return <View style={style}>{withBorder(children, borderStyle, () => true)}</View>;
}

export interface TableCellProps extends CellProps {
  data?: ReactNode;
  width?: number;
  height?: number;
  flex?: number;
}

export function TableCell({
  data,
  width,
  height,
  flex,
  style,
  textStyle,
  borderStyle,
  ...textProps
}: TableCellProps) {
  const { borderWidth = 0, borderColor = "#000" } = borderStyle ?? {};
  const fills = !width && !height && !flex && !style;
  return (
    <View
      style={[
        { borderTopWidth: borderWidth, borderRightWidth: borderWidth, borderColor },
        tw`justify-center`,
        Boolean(width) && { width },
        Boolean(height) && { height },
        Boolean(flex) && { flex },
        fills && tw`flex-1`,
        style,
      ]}
    >
      {isValidElement(data) ? (
        data
      ) : (
        <Text {...textProps} style={[textStyle, tw`bg-transparent`]}>
          {data}
        </Text>
      )}
    </View>
  );
}

export interface TableRowProps extends CellProps {
  data: readonly ReactNode[];
  height?: number;
  widthArr?: readonly number[];
  flexArr?: readonly number[];
}

export function TableRow({
  data,
  style,
  widthArr = [],
  height,
  flexArr = [],
  ...cell
}: TableRowProps) {
  return (
    <View style={[tw`flex-row overflow-hidden`, Boolean(height) && { height }, style]}>
      {data.map((content, index) => (
        <TableCell
          key={index}
          {...cell}
          data={content}
          width={widthArr[index]}
          height={height}
          flex={flexArr[index]}
        />
      ))}
    </View>
  );
}

export interface TableRowsProps extends CellProps {
  data: readonly (readonly ReactNode[])[];
  widthArr?: readonly number[];
  heightArr?: readonly number[];
  flexArr?: readonly number[];
  /** Draws a line between rows. */
  separator?: boolean;
}

export function TableRows({
  data,
  style,
  heightArr = [],
  separator = false,
  ...row
}: TableRowsProps) {
  return (
    <View>
      {data.map((cells, index) => (
        <TableRow
          key={index}
          {...row}
          data={cells}
          height={heightArr[index]}
          style={[style, separator && index > 0 && tw`border-t border-neutral-200`]}
        />
      ))}
    </View>
  );
}

export interface TableColProps extends CellProps {
  data: readonly ReactNode[];
  width?: number;
  heightArr?: readonly number[];
  flex?: number;
}

export function TableCol({ data, style, width, heightArr = [], flex, ...cell }: TableColProps) {
  return (
    <View style={[Boolean(width) && { width }, flex ? { flex } : !width && tw`flex-1`, style]}>
      {data.map((content, index) => (
        <TableCell key={index} {...cell} data={content} width={width} height={heightArr[index]} />
      ))}
    </View>
  );
}

export interface TableColsProps extends CellProps {
  data: readonly (readonly ReactNode[])[];
  widthArr?: readonly number[];
  heightArr?: readonly number[];
  flexArr?: readonly number[];
}

export function TableCols({ data, widthArr = [], flexArr = [], ...column }: TableColsProps) {
  return (
    <View style={tw`flex-row`}>
      {data.map((cells, index) => (
        <TableCol
          key={index}
          {...column}
          data={cells}
          width={widthArr[index]}
          flex={flexArr[index]}
        />
      ))}
    </View>
  );
}
