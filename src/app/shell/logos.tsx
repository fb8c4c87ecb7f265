import { LogoMark, Wordmark } from "@/core/brand/Logo";

const tag = "whitespace-nowrap font-bold text-[0.5rem] text-subtle leading-2.5 tracking-[0.18em]";

export function HeaderLogo() {
  return (
    <span className="flex items-center gap-2">
      <LogoMark size={31} />
      <span className="flex flex-col items-end">
        <Wordmark height={22} />
        <span className={tag}>Web 4.0</span>
      </span>
    </span>
  );
}

export function DesktopLogo() {
  return (
    <span className="flex items-center gap-2.5">
      <LogoMark size={28} />
      <span className="flex flex-col items-start">
        <Wordmark height={18} />
        <span className={tag}>WEB 4.0 · DESKTOP</span>
      </span>
    </span>
  );
}
