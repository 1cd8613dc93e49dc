import { SlideIn, SlideInHeader } from "@tarvik/rn-components/SlideIn";
import { useEffect, useId, useState, type ReactNode } from "react";
import { create } from "zustand";

interface OpenSheet {
  id: number;
  title: string;
  draw: (answer: (value: unknown) => void) => ReactNode;
  settle: (value: unknown) => void;
}

/** Each screen with payments renders `Sheets`, but only the newest one shows them. */
const useSheets = create<{ hosts: string[]; sheet?: OpenSheet }>(() => ({ hosts: [] }));

let count = 0;

/** Resolves with the customer's answer, or with undefined if they close the sheet. */
export function openSheet<Answer>(
  title: string,
  draw: (answer: (value: Answer) => void) => ReactNode,
): Promise<Answer | undefined> {
  useSheets.getState().sheet?.settle(undefined);
  return new Promise((resolve) => {
    const sheet: OpenSheet = {
      id: ++count,
      title,
      draw: draw as OpenSheet["draw"],
      settle: (value) => resolve(value as Answer | undefined),
    };
    useSheets.setState({ sheet });
  });
}

export function closeSheet() {
  useSheets.getState().sheet?.settle(undefined);
  useSheets.setState({ sheet: undefined });
}

export function Sheets() {
  const host = useId();
  const isShowing = useSheets(({ hosts }) => hosts.at(-1) === host);
  const sheet = useSheets((state) => state.sheet);

  useEffect(() => {
    useSheets.setState(({ hosts }) => ({ hosts: [...hosts, host] }));
    return () => {
      useSheets.setState(({ hosts }) => ({ hosts: hosts.filter((each) => each !== host) }));
      // No screen is left to show the sheet, so close it.
      if (useSheets.getState().hosts.length === 0) closeSheet();
    };
  }, [host]);

  return isShowing && sheet ? <ShownSheet key={sheet.id} sheet={sheet} /> : null;
}

function ShownSheet({ sheet }: { sheet: OpenSheet }) {
  const [visible, setVisible] = useState(true);
  const answer = (value: unknown) => {
    setVisible(false);
    sheet.settle(value);
  };
  return (
    <SlideIn
      name="card-service"
      visible={visible}
      onDismiss={() => answer(undefined)}
      onExitAnimationFinish={() =>
        useSheets.setState((state) => (state.sheet === sheet ? { sheet: undefined } : state))
      }
    >
      <SlideInHeader title={sheet.title} onDismiss={() => answer(undefined)} />
      {sheet.draw(answer)}
    </SlideIn>
  );
}
