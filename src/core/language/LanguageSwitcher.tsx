import { clsx } from "clsx";
import { ChevronDown, X } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/Button";
import { Menu, MenuItem, MenuLabel, MenuSeparator } from "@/ui/Menu";
import { Spinner } from "@/ui/Spinner";
import { useLanguage } from "./LanguageProvider";
import { languageOf, SUPPORTED_LANGUAGES } from "./languages";

const MAIN_LANGUAGES = SUPPORTED_LANGUAGES.filter((language) => language.isMain);

function Flag({ emoji }: { emoji: string }) {
  return (
    <span aria-hidden className="w-6 shrink-0 text-center text-lg leading-none">
      {emoji}
    </span>
  );
}

/**
 * Floats at the top right of the screen unless `inline`. Its own words are never translated: whoever
 * lands in a language they cannot read must still find the way out.
 */
export function LanguageSwitcher({ inline = false }: { inline?: boolean }) {
  const { lang, setLang, isTranslating } = useLanguage();
  const [view, setView] = useState<"main" | "all">("main");
  const current = languageOf(lang);

  const turnTo = (next: typeof view) => (event: Event) => {
    event.preventDefault();
    setView(next);
  };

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

  return (
    <div className={clsx(!inline && "fixed top-0 right-3 z-nav pt-safe-3")}>
      <Menu
        modal
        className="flex w-80 flex-col"
        // Reset on opening, so that the list does not change while the menu fades out.
        onOpenChange={(open) => open && setView("main")}
        trigger={
          <Button
            variant="outline"
            size="sm"
            aria-label={`Language / 语言: ${current.nativeName}`}
            className="glass rounded-full px-2.5"
          >
            {isTranslating ? (
              <Spinner size="sm" className="w-6 justify-center" />
            ) : (
              <Flag emoji={current.flag} />
            )}
            <span className="hidden whitespace-nowrap font-medium sm:inline">{current.nativeName}</span>
            <ChevronDown aria-hidden className="text-muted" />
          </Button>
        }
      >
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
    </div>
  );
}
