import { appearanceOf } from "./taskBarAppearance";

export function TaskTypeTile({ type }: { type: string }) {
  const { icon: Icon, tint } = appearanceOf(type);
  return (
    <span
      aria-hidden
      className="flex size-8 shrink-0 items-center justify-center rounded-full bg-current/15"
      style={{ color: tint }}
    >
      <Icon className="size-4" />
    </span>
  );
}
