/*
 * Draws what stands below the tiles for the selected chip: the arena's admin screen in a card of
 * limited height, or a notice on a business module's state. The module's state decides the notice,
 * and a module that is neither enabled nor pending also gets a button that calls `onRequest`.
 */
import { type ReactNode, useEffect, useRef } from "react";
import { ArenaAdmin } from "@/arena/admin/ArenaAdminPage";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { useConsoleText } from "../panelKit/useConsoleText";
import type { BusinessModule } from "./modules";
import { textRule, texts } from "./texts";

/** It scrolls by itself, so it stays short enough to leave some of the page to take hold of. */
export function ArenaArea() {
  // The limit is 56% of the visible height, so a window 800 pixels high gives the card at most
  // 448.
  return (
    <Card
      padding="none"
      data-frame-has-back
      className="flex max-h-[56dvh] shrink-0 flex-col [--safe-top:0px] [&_h1]:text-title!"
    >
      <ArenaAdmin />
    </Card>
  );
}

/**
 * Each notice is keyed by module, so choosing another one mounts a new notice and its scroll
 * effect runs again. Without the key, two modules in the same state would share one notice, and
 * the second press would not scroll.
 */
export function ModuleArea({ module, onRequest }: { module: BusinessModule; onRequest(): void }) {
  const t = useConsoleText();
  const translated = useText(textRule);
  const { key, emoji, tab, state } = module;
  if (state === "enabled") {
    return <ModuleNotice key={key} emoji={emoji} title={t(texts.module(tab))} note={t(texts.comingSoon)} />;
  }
  if (state === "pending")
    return <ModuleNotice key={key} emoji={emoji} title={t(tab)} note={t(texts.pending)} />;
  return (
    <ModuleNotice key={key} emoji={emoji} title={t(tab)} note={translated(texts.notActivated)}>
      <Button className="mt-3" onClick={onRequest}>
        {t(texts.request)}
      </Button>
    </ModuleNotice>
  );
}

function ModuleNotice({
  emoji,
  title,
  note,
  children,
}: Record<"emoji" | "title" | "note", string> & { children?: ReactNode }) {
  const card = useRef<HTMLDivElement>(null);
  // On a phone the tiles fill the screen, and a press on a chip would seem to do nothing.
  useEffect(() => {
    // "nearest" scrolls no further than needed and leaves a card that is already in full view
    // where it is.
    card.current?.scrollIntoView({ block: "nearest" });
  }, []);
  return (
    <Card ref={card} padding="lg" className="flex scroll-mb-6 flex-col items-center gap-1.5 text-center">
      <span aria-hidden className="text-display">
        {emoji}
      </span>
      <h2 className="text-title">{title}</h2>
      <p className="text-muted text-sm">{note}</p>
      {children}
    </Card>
  );
}
