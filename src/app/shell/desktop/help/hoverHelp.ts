import { useEffect, useState } from "react";
import type { Text } from "@/core/language/text";
import { genericHelp } from "./texts";

interface HoverHelpInfo extends Text {
  title: string;
}

const CONTROLS =
  "button, a, input, select, textarea, summary, label, [role=button], [role=link], [role=tab], [role=menuitem], [role=switch], [role=checkbox]";

/** The first selector that a control matches gives its help. */
const HELP_BY_KIND: [selector: string, help: Text][] = [
  ["a, [role=link]", genericHelp.link],
  ["input[type=checkbox]", genericHelp.checkbox],
  ["input[type=radio]", genericHelp.radio],
  ["input[type=file]", genericHelp.file],
  ["input[type=submit]", genericHelp.submit],
  ["input", genericHelp.input],
  ["textarea", genericHelp.textarea],
  ["select", genericHelp.select],
  ["[role=switch]", genericHelp.switch],
  ["[role=tab]", genericHelp.tab],
  ["[role=menuitem]", genericHelp.menuitem],
];

/** Spread on an element to give it help of its own in the context panel. */
export function helpAttributes(title: string, help: Text) {
  return { "data-help-title": title, "data-help-cn": help.zh, "data-help-en": help.en };
}

/** The text as it is laid out: `textContent` would run the lines of a row together. */
function shownText(element: Element): string {
  // biome-ignore lint/performance/useDomNodeTextContent: the layout is what is wanted
  const text = element instanceof HTMLElement ? element.innerText : element.textContent;
  return text.replace(/\s+/g, " ").trim();
}

function ownHelp(element: HTMLElement): HoverHelpInfo {
  const { helpTitle, helpCn = "", helpEn = "" } = element.dataset;
  const title = helpTitle || element.title || shownText(element).slice(0, 40);
  return { title, en: helpEn || helpCn, zh: helpCn || helpEn };
}

function helpByKind(control: Element): Text {
  if (control instanceof HTMLAnchorElement && control.href) {
    const { origin, href } = control;
    return genericHelp.linkTo(origin === window.location.origin ? href.slice(origin.length) : href);
  }
  return HELP_BY_KIND.find(([selector]) => control.matches(selector))?.[1] ?? genericHelp.button;
}

function helpFor(target: Element): HoverHelpInfo | null {
  const marked = target.closest<HTMLElement>("[data-help-cn], [data-help-en]");
  if (marked) return ownHelp(marked);

  const nearest = target.closest(CONTROLS);
  // A label without words is the frame of its field.
  const control = nearest instanceof HTMLLabelElement && !shownText(nearest) ? nearest.control : nearest;
  if (!control) return null;
  const title =
    control.getAttribute("aria-label") ||
    control.getAttribute("title") ||
    shownText(control).slice(0, 60) ||
    control.getAttribute("placeholder") ||
    control.localName;
  return { title, ...helpByKind(control) };
}

/** The help of the control that the mouse was over last, anywhere in the page. */
export function useHoverHelp(enabled: boolean): HoverHelpInfo | null {
  const [help, setHelp] = useState<HoverHelpInfo | null>(null);

  useEffect(() => {
    if (!enabled) return;
    function onMouseOver({ target }: MouseEvent) {
      const next = target instanceof Element ? helpFor(target) : null;
      if (next) setHelp((shown) => (shown?.title === next.title && shown.zh === next.zh ? shown : next));
    }
    document.addEventListener("mouseover", onMouseOver, true);
    return () => {
      document.removeEventListener("mouseover", onMouseOver, true);
      setHelp(null);
    };
  }, [enabled]);

  return help;
}
