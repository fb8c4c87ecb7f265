import { clsx } from "clsx";
import { ArrowDownLeft, Languages, Sparkles } from "lucide-react";
import { useText } from "@/core/language/useText";
import { IconTile } from "@/ui/content/IconTile";
import { texts } from "./texts";

const { showcase } = texts;
const tile = "animate-rise rounded-card border border-line-strong bg-raised/80 px-4 py-3 shadow-float";

/** The app in one picture, beside the card in a wide window. Dark in both themes. */
export function Showcase({ className }: { className?: string }) {
  const t = useText();
  return (
    <aside
      className={clsx(
        "dark relative isolate overflow-hidden rounded-sheet border bg-surface p-10",
        className,
      )}
    >
      <div className="absolute -top-40 -left-32 -z-10 size-144 rounded-full bg-brand opacity-45 blur-[120px]" />
      <div className="absolute -right-40 -bottom-48 -z-10 size-128 rounded-full bg-info opacity-25 blur-[120px]" />

      <div className="m-auto flex w-full max-w-md flex-col gap-10">
        <div>
          <p className="text-display xl:text-5xl xl:leading-tight">
            {t(showcase.lead)}
            <span className="block text-brand">{t(showcase.emphasis)}</span>
          </p>
          <p className="mt-4 text-base text-muted">{t(showcase.summary)}</p>
        </div>

        <div aria-hidden className="flex select-none flex-col gap-3">
          <div className={clsx(tile, "self-start rounded-bl-md")}>
            <p lang="es">¿Cenamos juntos el viernes?</p>
            <p className="mt-2 flex items-center gap-1.5 border-t pt-2 text-accent text-sm">
              <Languages className="size-4" />
              {t(showcase.translated)}
            </p>
          </div>
          <p className="animate-rise self-end rounded-card rounded-br-md bg-brand px-4 py-3 text-white shadow-glow">
            {t(showcase.reply)}
          </p>
          <div className={clsx(tile, "flex items-center gap-3 self-start")}>
            <IconTile icon={Sparkles} tone="brand" />
            <div>
              <p className="font-semibold text-sm">My AI</p>
              <p className="text-muted text-sm">{t(showcase.assistant)}</p>
            </div>
          </div>
          <div className={clsx(tile, "flex items-center gap-3 self-end")}>
            <IconTile icon={ArrowDownLeft} tone="success" />
            <div>
              <p className="text-title tabular-nums">+88 Quon</p>
              <p className="text-muted text-xs">{t(showcase.transfer)}</p>
            </div>
          </div>
        </div>
      </div>
    </aside>
  );
}
