import { clsx } from "clsx";

const COUNT = 22;

/** Evenly round the circle, at three distances so that they do not fly as a ring. */
const PIECES = Array.from({ length: COUNT }, (_, index) => {
  const angle = (index / COUNT) * 2 * Math.PI;
  const distance = 120 + (index % 3) * 45;
  const to = `${Math.round(Math.cos(angle) * distance)}px, ${Math.round(Math.sin(angle) * distance - 40)}px`;
  return {
    to,
    isCoin: index % 2 === 0,
    style: { "--burst-to": to, animationDelay: `${(index % 4) * 30}ms` },
  };
});

/** Coins and confetti that fly out of an opened packet, once. */
export function CoinBurst() {
  return (
    <div aria-hidden className="pointer-events-none absolute top-[58%] left-1/2 motion-reduce:hidden">
      {PIECES.map(({ to, isCoin, style }) => (
        <span
          key={to}
          style={style}
          className={clsx(
            "-translate-1/2 absolute animate-burst",
            isCoin ? "size-5 rounded-full border-[7px] border-gold" : "h-3 w-1.5 rounded-xs bg-gold-pale",
          )}
        />
      ))}
    </div>
  );
}
