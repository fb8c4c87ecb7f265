/*
 * Lists the entries of the selected section in a second column that can be resized and collapsed.
 * The parent owns the selection and the expanded flag; only the dragged width lives here. Picking
 * an entry just reports it through the callback, and the highlight moves once the parent passes a
 * new selection back.
 */
import { clsx } from "clsx";
import { ChevronLeft } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { ColumnResizeHandle } from "../ColumnResizeHandle";
import { helpAttributes } from "../help/hoverHelp";
import type { NavEntry } from "./navTree";
import type { Selection } from "./selection";
import { textRule, texts } from "./texts";

/** The rail marks the section in the same tint. */
const CHOSEN = {
  core: "aria-[current]:bg-accent-soft aria-[current]:text-accent",
  tools: "aria-[current]:bg-info-soft aria-[current]:text-info",
};

/**
 * Pixels. `collapsed` lies below `min` on purpose: the handle is not rendered in that state, so
 * its range never applies to the strip.
 */
const WIDTH = { start: 200, min: 150, max: 360, collapsed: 14 };

interface SubMenuProps {
  /**
   * The entry is matched by identity against the section's children. Without an item, as on
   * /home/create with no tab, no entry is marked.
   */
  selection: Selection;
  /**
   * When false, heading, list and handle are unmounted and only the toggle remains, hanging over
   * the right edge so that it can still be clicked on a 14 pixel strip.
   */
  expanded: boolean;
  onToggle: () => void;
  onPick: (item: NavEntry) => void;
}

export function SubMenu({ selection, expanded, onToggle, onPick }: SubMenuProps) {
  const t = useText(textRule);
  // Kept apart from the collapsed width, so a menu dragged to 280 comes back at 280 after being
  // collapsed and expanded.
  const [width, setWidth] = useState(WIDTH.start);
  const sectionLabel = t(selection.section.label);

  return (
    <nav
      aria-label={sectionLabel}
      // A window that was made narrower may keep this frame for a while, and its page needs the room.
      className="relative flex shrink-0 flex-col rounded-l-card border border-r-0 bg-fill/40 max-md:hidden"
      style={{ width: expanded ? width : WIDTH.collapsed }}
    >
      {expanded && (
        <>
          <h2 className="flex h-12 shrink-0 items-center px-5 text-title">{sectionLabel}</h2>
          <ul className="flex flex-col gap-0.5 overflow-y-auto px-2 pb-2">
            {selection.section.children?.map((item) => {
              // Used both as the visible label and inside the help sentence, which joins it to the
              // section label, as in "Wallet → Transfer".
              const label = t(item.label);
              return (
                <li key={item.key}>
                  <button
                    type="button"
                    aria-current={item === selection.item || undefined}
                    onClick={() => onPick(item)}
                    className={clsx(
                      "block h-9.5 w-full truncate rounded-control px-3 text-left font-medium text-muted text-sm -outline-offset-2 transition-colors hover:bg-fill hover:text-fg",
                      CHOSEN[selection.section.group],
                    )}
                    {...helpAttributes(label, texts.itemHelp(sectionLabel, label))}
                  >
                    {label}
                  </button>
                </li>
              );
            })}
          </ul>
          <ColumnResizeHandle
            label={t(texts.resizeMenu)}
            current={width}
            onResize={setWidth}
            min={WIDTH.min}
            max={WIDTH.max}
          />
        </>
      )}
      <button
        type="button"
        aria-label="toggle L2"
        aria-expanded={expanded}
        onClick={onToggle}
        className="absolute top-2/5 -right-3 z-nav flex size-6 items-center justify-center rounded-full border border-line-strong bg-raised text-muted shadow-card transition-colors hover:text-fg"
      >
        <ChevronLeft
          aria-hidden
          className={clsx("size-3.5 transition-transform", !expanded && "rotate-180")}
        />
      </button>
    </nav>
  );
}
