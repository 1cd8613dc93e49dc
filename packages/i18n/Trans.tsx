import { cloneElement, Fragment, type ReactElement, type ReactNode } from "react";

import type { Namespace, TextKey, TextValues, Translate } from "./textKeys";
import { replaced, useTranslation } from "./useTranslation";

export interface TransProps<Name extends Namespace> {
  i18nKey: TextKey<Name>;
  ns?: Name;
  values?: TextValues;
  /** The elements that the text's tags stand for: by name, or by number as a list. */
  components: Record<string, ReactElement> | ReactElement[];
}

/** A text that is partly styled or can partly be pressed: `Use <bold>this</bold>`. */
export function Trans<Name extends Namespace = "customer">(props: TransProps<Name>) {
  const { t } = useTranslation(props.ns);
  return replaced.Trans ? <replaced.Trans {...props} /> : renderRichText(t, props);
}

/**
 * Replaces the tags first, and fills in the values afterwards. Otherwise a value such as `Tom
 * <tom@x.y>` would be taken for a tag.
 */
export function renderRichText<Name extends Namespace>(
  t: Translate<Name>,
  { i18nKey, values = {}, components }: TransProps<Name>,
): ReactNode {
  // Only texts are filled in afterwards. The translator needs the numbers: it formats them and
  // chooses plural forms by them.
  const held: string[] = [];
  const marked = Object.entries(values).map(([name, value]) => [
    name,
    typeof value === "string" ? `\uE000${held.push(value) - 1}\uE001` : value,
  ]);
  const fill = (text: string) =>
    text.replace(/\uE000(\d+)\uE001/g, (_, index: string) => held[Number(index)] ?? "");

  const pieces = t(i18nKey, Object.fromEntries(marked)).split(/(<\/?\w+>)/);
  const elements = components as Record<string, ReactElement | undefined>;
  let position = 0;

  const renderUntil = (closingTag?: string): ReactNode[] => {
    const nodes: ReactNode[] = [];
    while (position < pieces.length) {
      const piece = pieces[position++] ?? "";
      if (piece === closingTag) break;
      const name = /^<(\w+)>$/.exec(piece)?.[1];
      if (name === undefined) {
        if (piece) nodes.push(fill(piece));
        continue;
      }
      const key = position;
      const children = renderUntil(`</${name}>`);
      nodes.push(cloneElement(elements[name] ?? <Fragment />, { key }, ...children));
    }
    return nodes;
  };

  return <>{renderUntil()}</>;
}
