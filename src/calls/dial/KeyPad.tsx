import { clsx } from "clsx";

const DIAL_PAD_KEYS = [
  { digit: "1", letters: "" },
  { digit: "2", letters: "ABC" },
  { digit: "3", letters: "DEF" },
  { digit: "4", letters: "GHI" },
  { digit: "5", letters: "JKL" },
  { digit: "6", letters: "MNO" },
  { digit: "7", letters: "PQRS" },
  { digit: "8", letters: "TUV" },
  { digit: "9", letters: "WXYZ" },
  { digit: "*", letters: "Call My AI" },
  { digit: "0", letters: "" },
  { digit: "#", letters: "" },
];

const SIZES = {
  /** For a mouse, in a floating panel. */
  sm: { grid: "gap-1.5", key: "h-13 rounded-control text-xl" },
  /** For a thumb, on a page. A low window keeps some room for the calls above. */
  lg: { grid: "gap-2 short:gap-1.5", key: "h-14 rounded-card text-2xl short:h-11 short:text-xl" },
};

interface KeyPadProps {
  onPress: (digit: string) => void;
  size?: keyof typeof SIZES;
}

export function KeyPad({ onPress, size = "lg" }: KeyPadProps) {
  return (
    <div className={clsx("grid grid-cols-3", SIZES[size].grid)}>
      {DIAL_PAD_KEYS.map(({ digit, letters }) => (
        <button
          key={digit}
          type="button"
          aria-label={digit}
          onClick={() => onPress(digit)}
          className={clsx(
            "flex select-none flex-col items-center justify-center bg-fill tabular-nums transition hover:bg-fill-strong active:scale-95 active:bg-accent-soft",
            SIZES[size].key,
          )}
        >
          <span className="font-medium leading-none">{digit}</span>
          <span
            className={clsx("h-4 text-2xs", digit === "*" ? "text-accent" : "text-subtle tracking-widest")}
          >
            {letters}
          </span>
        </button>
      ))}
    </div>
  );
}
