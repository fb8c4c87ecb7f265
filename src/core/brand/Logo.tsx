import { settings } from "../settings";

const LOGO_SIZES = {
  sm: { icon: 31, wordmark: 22 },
  md: { icon: 44, wordmark: 30 },
  lg: { icon: 62, wordmark: 42 },
};

/** The same drawing as public/favicon.svg. */
export function LogoMark({ size = 48 }: { size?: number }) {
  return (
    <svg
      role="img"
      aria-label={settings.wordmark}
      viewBox="0 0 200 200"
      width={size}
      height={size}
      className="shrink-0"
    >
      <circle cx="100" cy="100" r="90" fill="#3b82f6" />
      <path d="M100 10a45 45 0 0 1 0 90a45 45 0 0 0 0 90a90 90 0 0 1 0-180z" fill="#22c55e" />
    </svg>
  );
}

/** Set in type, so that it follows the theme and the setting. It stands beside the mark, which carries the name. */
export function Wordmark({ height }: { height: number }) {
  const [name, ...suffix] = settings.wordmark.split(".");
  return (
    <span
      aria-hidden
      className="whitespace-nowrap font-bold text-fg tracking-tight"
      style={{ fontSize: height * 0.82, lineHeight: `${height}px` }}
    >
      {name}
      {suffix.length > 0 && <span className="text-brand">.{suffix.join(".")}</span>}
    </span>
  );
}

export function LogoLockup({ size = "md" }: { size?: keyof typeof LOGO_SIZES }) {
  const { icon, wordmark } = LOGO_SIZES[size];
  return (
    <span className="inline-flex items-center gap-2">
      <LogoMark size={icon} />
      <Wordmark height={wordmark} />
    </span>
  );
}
