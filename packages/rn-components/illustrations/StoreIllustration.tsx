import { Circle, Path, Rect, type SvgProps } from "react-native-svg";

import { ink, Line, Scene, Seal, Shadow } from "./parts";

interface Props extends SvgProps {
  /** "later" is a closed store with a clock beside it. */
  state?: "closed" | "later" | "open";
}

/** A shop front. */
export function StoreIllustration({ state = "open", ...props }: Props) {
  const isOpen = state === "open";
  const stripes = [28, 44.8, 61.6, 78.4];
  return (
    <Scene {...props}>
      <Shadow width={38} y={93} />
      <Rect x={31} y={46} width={58} height={46} rx={3} fill={ink.white} />
      <Rect x={38} y={60} width={20} height={18} rx={2} fill={isOpen ? ink.sun : ink.mid} />
      <Rect x={65} y={60} width={17} height={32} rx={2} fill={isOpen ? ink.deep : ink.mid} />
      {!isOpen && <Line d="M66 67H81M66 74H81M66 81H81M39 66H57M39 72H57" width={1.5} />}
      <Circle cx={isOpen ? 69 : 73.5} cy={isOpen ? 77 : 88} r={1.6} fill={ink.white} />
      {stripes.map((x, index) => (
        <Path
          key={x}
          d={`M${x} 32H${x + 16.8}V46A8.4 8.4 0 0 1 ${x} 46Z`}
          fill={index % 2 ? ink.soft : ink.primary}
        />
      ))}
      {state === "closed" && <Seal sign="cross" x={90} y={84} color={ink.coral} />}
      {state === "later" && <ClockFace x={90} y={84} />}
    </Scene>
  );
}

/** 32 units across, at ten past ten. */
function ClockFace({ x, y }: { x: number; y: number }) {
  return (
    <>
      <Circle cx={x} cy={y} r={16} fill={ink.white} />
      <Circle cx={x} cy={y} r={12.5} fill={ink.white} stroke={ink.primary} strokeWidth={3} />
      <Line d={`M${x} ${y - 7}V${y}L${x + 5} ${y + 3}`} color={ink.deep} width={2.5} />
    </>
  );
}
