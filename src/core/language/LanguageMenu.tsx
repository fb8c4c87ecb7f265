/*
 * Lists the languages in a modal menu with two views, the main ones and the full list. Choosing a
 * language passes its code to the language context, while the rows that change the view only swap
 * the list in place. Whether the menu is open and which view it shows are both kept here.
 */
import { X } from "lucide-react";
import { type ReactElement, useState } from "react";
import { Menu, MenuItem, MenuLabel, MenuSeparator } from "@/ui/overlays/Menu";
import { Flag } from "./Flag";
import { useLanguage } from "./LanguageProvider";
import { SUPPORTED_LANGUAGES } from "./languages";

const MAIN_LANGUAGES = SUPPORTED_LANGUAGES.filter((language) => language.isMain);

/** The switcher's list. It is mounted by the first press, so it starts open. */
export default function LanguageMenu({ trigger }: { trigger: ReactElement }) {
  const { lang, setLang } = useLanguage();
  const [open, setOpen] = useState(true);
  // This covers the first opening, which comes from the initial state; later ones are reset in
  // `toggle`.
  const [view, setView] = useState<"main" | "all">("main");

  // Selecting an item would normally close the menu, so the event's default is cancelled to keep
  // it open while the other list appears.
  const turnTo = (next: typeof view) => (event: Event) => {
    event.preventDefault();
    setView(next);
  };

  // The second label gives the language's name beside its native one; only English in the main
  // view goes without it.
  const rows = (view === "all" ? SUPPORTED_LANGUAGES : MAIN_LANGUAGES).map((language) => (
    <MenuItem
      key={language.code}
      checked={language.code === lang}
      textValue={language.name}
      onSelect={() => setLang(language.code)}
      className="aria-checked:bg-accent-soft"
    >
      <Flag emoji={language.flag} />
      <span lang={language.code} className="shrink-0">
        {language.nativeName}
      </span>
      {(view === "all" || language.code !== "en") && (
        <span className="truncate text-muted text-xs">{language.name}</span>
      )}
    </MenuItem>
  ));

  function toggle(opening: boolean) {
    setOpen(opening);
    // Reset on opening, so that the list does not change while the menu fades out.
    if (opening) setView("main");
  }

  return (
    <Menu modal className="flex w-80 flex-col" open={open} onOpenChange={toggle} trigger={trigger}>
      {view === "main" ? (
        <>
          {rows}
          <MenuSeparator />
          <MenuItem onSelect={turnTo("all")}>
            <Flag emoji="🌍" />
            More languages / 更多语言
          </MenuItem>
        </>
      ) : (
        <>
          <div className="flex items-center justify-between">
            <MenuLabel>All Languages</MenuLabel>
            <MenuItem icon={X} aria-label="Close / 关闭" onSelect={turnTo("main")} />
          </div>
          <div className="max-h-96 overflow-y-auto">{rows}</div>
        </>
      )}
    </Menu>
  );
}
