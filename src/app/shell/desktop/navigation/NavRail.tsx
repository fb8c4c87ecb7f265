/*
 * Draws the narrow column of top-level sections from the navigation tree, in tree order. It keeps
 * no state: the parent passes in the selected section and receives the picked one. Each button
 * also carries help attributes, which the hover help reads from the DOM when the mouse passes over
 * it.
 */
import { clsx } from "clsx";
import { Fragment } from "react";
import { useText } from "@/core/language/useText";
import { UnreadBadge } from "../../unread/UnreadBadge";
import { helpAttributes } from "../help/hoverHelp";
import { DESKTOP_NAV_TREE, type NavSection } from "./navTree";
import { desktopNavHelpTexts, textRule, texts } from "./texts";

/**
 * The `aria-[current]` variants match on the attribute being present at all. React would write a
 * false value out as "false", so the button passes undefined to leave the attribute off.
 */
const LOOKS = {
  core: "text-muted hover:bg-fill hover:text-fg aria-[current]:bg-accent-soft aria-[current]:text-accent",
  tools: "text-info hover:bg-fill aria-[current]:bg-info-soft",
};

interface NavRailProps {
  /**
   * Compared by identity, so it must be the object from the tree itself and not a copy.
   */
  selected: NavSection;
  onPick: (section: NavSection) => void;
}

export function NavRail({ selected, onPick }: NavRailProps) {
  const t = useText(textRule);
  return (
    <nav
      aria-label={t(texts.sections)}
      className="scrollbar-none flex w-19 shrink-0 flex-col items-center gap-1 overflow-y-auto pb-2"
    >
      {DESKTOP_NAV_TREE.map((section, index) => {
        const label = t(section.label);
        // True only where a tools section directly follows a core one, which in the present tree
        // is Dial after Profile. At index 0 the lookup before it gives undefined, hence the `?.`.
        const startsTools = section.group === "tools" && DESKTOP_NAV_TREE[index - 1]?.group === "core";
        return (
          <Fragment key={section.key}>
            {startsTools && <hr className="my-1.5 w-8 border-line-strong" />}
            <button
              type="button"
              title={label}
              aria-current={section === selected || undefined}
              onClick={() => onPick(section)}
              className={clsx(
                "flex size-15 shrink-0 flex-col items-center justify-center gap-1 rounded-2xl font-medium text-2xs -outline-offset-2 transition active:scale-95",
                LOOKS[section.group],
              )}
              {...helpAttributes(label, desktopNavHelpTexts[section.key])}
            >
              <span className="relative">
                <section.icon aria-hidden className="size-5 stroke-[1.75]" />
                {section.key === "messages" && <UnreadBadge className="-top-2 left-3" />}
              </span>
              {label}
            </button>
          </Fragment>
        );
      })}
    </nav>
  );
}
