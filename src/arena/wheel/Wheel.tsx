import type { WheelPrize } from "../season/season";

export const TURN_MS = 4000;

const WHEEL_COLORS = ["#EF4444", "#F59E0B", "#10B981", "#3B82F6", "#8B5CF6", "#EC4899", "#14B8A6", "#F97316"];
const RADIUS = 126;
const FULL_TURNS = 5;
/** Angles run clockwise from the right, so the pointer stands at three quarters. */
const POINTER = 270;

/** The rotation at which, five turns on, the middle of the slice stands under the pointer. */
export function rotationOnto(slice: number, sliceCount: number, from: number) {
  const middle = ((slice + 0.5) * 360) / sliceCount;
  const rest = (((POINTER - middle - from) % 360) + 360) % 360;
  return from + FULL_TURNS * 360 + rest;
}

function labelOf(name: string) {
  const letters = [...name];
  return letters.length > 10 ? `${letters.slice(0, 9).join("")}…` : name;
}

/** A slice that points to the right. Its rim is two arcs, since one cannot draw a lone prize's full circle. */
function slicePath(sliceCount: number) {
  const x = RADIUS * Math.cos(Math.PI / sliceCount);
  const y = RADIUS * Math.sin(Math.PI / sliceCount);
  const arc = `A${RADIUS} ${RADIUS} 0 0 1`;
  return `M0 0L${x} ${-y}${arc} ${RADIUS} 0${arc} ${x} ${y}Z`;
}

export function Wheel({ prizes, rotation }: { prizes: WheelPrize[]; rotation: number }) {
  return (
    <div className="mx-auto flex flex-col items-center overflow-hidden">
      <span aria-hidden className="z-10 -mb-3 text-2xl leading-none drop-shadow">
        ▼
      </span>
      <svg
        role="img"
        aria-label={prizes.map(({ name }) => name).join(", ")}
        viewBox="-130 -130 260 260"
        className="w-65 max-w-full transition-transform ease-[cubic-bezier(0.333,1,0.667,1)] motion-reduce:transition-none"
        style={{ transform: `rotate(${rotation}deg)`, transitionDuration: `${TURN_MS}ms` }}
      >
        {prizes.map(({ name, color }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a slice is its position, and names may repeat
          <g key={index} transform={`rotate(${((index + 0.5) * 360) / prizes.length})`}>
            <path
              d={slicePath(prizes.length)}
              fill={color || WHEEL_COLORS[index % WHEEL_COLORS.length]}
              stroke="#1a1a2e"
              strokeWidth={2}
            />
            <text x={RADIUS * 0.6} y={4} textAnchor="middle" className="fill-white font-bold text-2xs">
              {labelOf(name)}
            </text>
          </g>
        ))}
        <circle r={18} fill="#0A0A0F" stroke="#22c55e" strokeWidth={2} />
      </svg>
    </div>
  );
}
