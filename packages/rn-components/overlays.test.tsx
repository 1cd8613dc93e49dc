import { Analytics } from "@tarvik/analytics/analytics";
import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { Modal as PlatformModal, Text, View } from "react-native";

import { Modal } from "./Modal";
import { ModalBackdrop } from "./ModalBackdrop";
import { useIsOtherOverlayOpen } from "./openOverlays";
import { Panel } from "./Panel";
import { PanelStep } from "./PanelStep";
import { ResponsiveSlideIn } from "./ResponsiveSlideIn";

const track = jest.spyOn(Analytics, "track").mockImplementation(() => undefined as never);
const sent = (): Record<string, unknown>[] =>
  track.mock.calls.map(([event, properties]) => ({ event, ...properties }));

beforeEach(() => {
  jest.useFakeTimers();
  track.mockClear();
});
afterEach(() => jest.useRealTimers());

const pressBack = () => fireEvent(screen.UNSAFE_getByType(PlatformModal), "requestClose");

it("an overlay that opens by itself waits until others have closed", () => {
  function Prompt() {
    return <Text>{useIsOtherOverlayOpen("Prompt") ? "waits" : "opens"}</Text>;
  }
  const page = (isFilterOpen: boolean) => (
    <>
      <Modal name="Filters" visible={isFilterOpen} />
      <Modal name="Prompt" visible />
      <Prompt />
    </>
  );
  const { rerender, unmount } = render(page(true));
  expect(screen.getByText("waits")).toBeTruthy();
  rerender(page(false));
  expect(screen.getByText("opens")).toBeTruthy();
  unmount();
  render(<Prompt />);
  expect(screen.getByText("opens")).toBeTruthy();
});

describe("Modal", () => {
  const modal = (visible: boolean, props = {}) => (
    <Modal name="Duration" visible={visible} {...props}>
      <Text>content</Text>
    </Modal>
  );

  it("sends one event when it opens, even if its owner renders again", () => {
    const { rerender } = render(modal(true, { eventProps: { from: "search" } }));
    rerender(modal(true, { eventProps: { from: "search" } }));
    expect(sent()).toEqual([
      { event: "Toggle Modal", name: "Duration", visible: true, eventProps: { from: "search" } },
    ]);
  });

  it("stays until its owner hides it, and calls onDismiss only while it is open", () => {
    const onDismiss = jest.fn();
    const onExitAnimationFinish = jest.fn();
    const handlers = { onDismiss, onExitAnimationFinish };
    const { rerender } = render(modal(true, handlers));

    pressBack();
    expect(onDismiss).toHaveBeenCalledTimes(1);
    expect(screen.getByText("content")).toBeTruthy();

    rerender(modal(false, handlers));
    pressBack();
    act(() => jest.advanceTimersByTime(250));
    expect(screen.queryByText("content")).toBeNull();
    expect(onDismiss).toHaveBeenCalledTimes(1);
    expect(onExitAnimationFinish).toHaveBeenCalledTimes(1);
    expect(sent().filter(({ visible }) => !visible)).toHaveLength(1);
  });

  it("doesn't close at the second tap of a double tap", () => {
    const onDismiss = jest.fn();
    render(modal(true, { onDismiss }));
    const [layer] = screen
      .UNSAFE_getByType(ModalBackdrop)
      .findAll(({ type }) => typeof type === "string");
    const tap = () => fireEvent.press(layer!);
    jest.advanceTimersByTime(120);
    tap();
    expect(onDismiss).not.toHaveBeenCalled();
    jest.advanceTimersByTime(300);
    tap();
    expect(onDismiss).toHaveBeenCalledTimes(1);
  });

  it("keeps its content when it opens again while it is closing", () => {
    const { rerender } = render(modal(true));
    rerender(modal(false));
    act(() => jest.advanceTimersByTime(200));
    rerender(modal(true));
    act(() => jest.advanceTimersByTime(1000));
    expect(screen.getByText("content")).toBeTruthy();
  });

  it("renders its content inside the wrapper", () => {
    render(modal(true, { wrapper: <View testID="wrapper" /> }));
    expect(screen.getByTestId("wrapper")).toContainElement?.(screen.getByText("content"));
  });
});

it("has Back do what the overlay's own back button does, if there is one", () => {
  const onBack = jest.fn();
  const onDismiss = jest.fn();
  const steps = (back?: () => void) => (
    <ResponsiveSlideIn name="Review" visible onBack={back} onDismiss={onDismiss} />
  );
  const { rerender } = render(steps(onBack));
  pressBack();
  expect([onBack, onDismiss].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  rerender(steps());
  pressBack();
  expect([onBack, onDismiss].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

it("shows the actions of a slide-in only when they are an element", () => {
  const slideIn = (actions: React.ReactNode) => (
    <ResponsiveSlideIn name="Info" visible title="Info" content="Text" actions={actions} />
  );
  const { rerender } = render(slideIn(<Text>Apply</Text>));
  expect(screen.getByText("Apply")).toBeTruthy();
  rerender(slideIn("Apply"));
  expect(screen.queryByText("Apply")).toBeNull();
});

it("shows a panel's steps and sends an event for each", () => {
  const steps = [
    <PanelStep key="confirm" title="Open your locker" actionCTA="Open" onActionClick={() => {}} />,
    <PanelStep key="done" title="Drop your bags" />,
  ];
  const onDismiss = jest.fn();
  const panel = (step: number) => (
    <Panel visible name="Locker" onDismiss={onDismiss} steps={steps} step={step} />
  );
  const { rerender } = render(panel(0));
  expect(screen.getByText("Open")).toBeTruthy();
  rerender(panel(1));
  expect(screen.getByText("Drop your bags")).toBeTruthy();
  pressBack();

  expect(onDismiss).toHaveBeenCalledTimes(1);
  expect(sent().map(({ event, stepKey, visible }) => [event, stepKey ?? visible])).toEqual([
    ["Toggle Modal", true],
    ["Toggle Panel", true],
    ["Panel Step", "confirm"],
    ["Panel Step", "done"],
    ["Toggle Modal", false],
    ["Toggle Panel", false],
  ]);
});

it("ignores the second tap of a double tap on the buttons of a panel's next step", () => {
  const onStart = jest.fn();
  const steps = [
    <PanelStep key="question" actionCTA="Continue" onActionClick={() => {}} />,
    <PanelStep key="timer" actionCTA="Start timer" onActionClick={onStart} />,
  ];
  const panel = (step: number) => (
    <Panel visible name="Locker" onDismiss={() => {}} steps={steps} step={step} />
  );
  const wait = () => act(() => jest.advanceTimersByTime(500));
  const { rerender } = render(panel(0));
  wait();
  rerender(panel(1));
  fireEvent.press(screen.getByText("Start timer"));
  expect(onStart).not.toHaveBeenCalled();
  wait();
  fireEvent.press(screen.getByText("Start timer"));
  expect(onStart).toHaveBeenCalledTimes(1);
});
