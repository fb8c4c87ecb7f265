import { useText } from "@/core/language/useText";
import { centreInRow } from "@/ui/actions/centreInRow";
import { CREATE_TABS } from "../publish/quickPublishTypes";
import { ScrollStrip } from "./ScrollStrip";

export function TabStrip({ selected, onSelect }: { selected: string; onSelect: (tab: string) => void }) {
  const t = useText();
  return (
    <ScrollStrip role="tablist" fadeClassName="from-canvas" className="border-b px-1">
      {CREATE_TABS.map(({ key, emoji, label }) => (
        <button
          key={key}
          ref={key === selected ? centreInRow : undefined}
          type="button"
          role="tab"
          aria-selected={key === selected}
          onClick={() => onSelect(key)}
          className="flex h-11 shrink-0 grow items-center justify-center gap-1.5 border-transparent border-b-2 px-3 font-medium text-subtle -outline-offset-2 transition-colors hover:text-fg aria-selected:border-accent aria-selected:font-bold aria-selected:text-fg"
        >
          <span aria-hidden>{emoji}</span>
          {t(label)}
        </button>
      ))}
    </ScrollStrip>
  );
}
