/*
 * Shows the current language as a row and opens a searchable list below it. Typing filters the
 * supported languages, which are then grouped under the headings of their regions. A tap closes
 * the list and has the provider set the language, and the outcome is told in a toast. The search
 * text lives in the list, so closing the list forgets it.
 */
import { clsx } from "clsx";
import { Check, ChevronRight, Languages } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { searchFor } from "@/core/format/searchFor";
import { Flag } from "@/core/language/Flag";
import { useLanguage } from "@/core/language/LanguageProvider";
import { LANGUAGE_REGIONS, SUPPORTED_LANGUAGES } from "@/core/language/languages";
import { pickText } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ListRow } from "@/ui/content/ListRow";
import { SearchInput } from "@/ui/forms/SearchInput";
import { SettingsRow } from "./rows";
import { textRule, texts } from "./texts";

/**
 * Keeps the regions in the order of LANGUAGE_REGIONS and the languages in the order of
 * SUPPORTED_LANGUAGES. A region without a match is dropped, so no heading stands over nothing, and
 * a search that finds nothing gives an empty array.
 */
function regionsMatching(search: string) {
  const isSought = searchFor(search);
  // Filtered once, before the grouping, so that the search need not run again for each region.
  const matches = SUPPORTED_LANGUAGES.filter(({ name, nativeName, code }) =>
    isSought(name, nativeName, code),
  );
  return Object.entries(LANGUAGE_REGIONS)
    .map(([key, heading]) => ({ heading, languages: matches.filter(({ region }) => region === key) }))
    .filter(({ languages }) => languages.length > 0);
}

function LanguageList({ onChoose }: { onChoose: (code: string) => void }) {
  const t = useText(textRule);
  const { lang } = useLanguage();
  const [search, setSearch] = useState("");
  // Each native name carries its own code as the lang attribute, so that a screen reader can
  // pronounce it in that language.
  return (
    <div className="animate-fade-in">
      <div className="p-3">
        <SearchInput
          autoFocus
          placeholder={t(texts.searchLanguages)}
          value={search}
          onValueChange={setSearch}
        />
      </div>
      <div className="max-h-[50dvh] overflow-y-auto">
        {regionsMatching(search).map(({ heading, languages }) => (
          <div key={heading.en}>
            <h3 className="sticky top-0 bg-surface px-4 py-1.5 font-medium text-subtle text-xs">
              {t(heading)}
            </h3>
            {languages.map(({ code, flag, name, nativeName }) => (
              <ListRow
                key={code}
                leading={<Flag emoji={flag} />}
                title={<span lang={code}>{nativeName}</span>}
                selected={code === lang}
                value={
                  <span className="flex items-center gap-2">
                    {name}
                    {code === lang && <Check aria-hidden className="size-4 shrink-0 text-accent" />}
                  </span>
                }
                onClick={() => onChoose(code)}
              />
            ))}
          </div>
        ))}
      </div>
    </div>
  );
}

/** The language's row, which opens the list of all languages below it. */
export function LanguagePicker() {
  const { lang, setLang } = useLanguage();
  const [open, setOpen] = useState(false);
  // Undefined if lang is not among the supported codes, and the row then shows the bare code.
  const current = SUPPORTED_LANGUAGES.find(({ code }) => code === lang);

  async function choose(code: string) {
    // Comes before the await, so that the list does not linger while the choice is being saved.
    setOpen(false);
    // The wording is picked by the tapped code, because a t from useText would belong to the
    // render in which the tap was made, and so to the former language.
    if (await setLang(code)) toast.success(pickText(texts.languageUpdated, textRule, code));
    else toast.error(pickText(texts.languageNotSaved, textRule, code));
  }

  // The row's own chevron is turned off, since the value brings one that turns by 90 degrees while
  // the list is open.
  return (
    <>
      <SettingsRow
        icon={Languages}
        label={texts.language}
        chevron={false}
        value={
          <span className="-mr-1 flex items-center gap-3">
            {current ? `${current.flag} ${current.nativeName}` : lang}
            <ChevronRight
              aria-hidden
              className={clsx("size-4 shrink-0 text-subtle transition-transform", open && "rotate-90")}
            />
          </span>
        }
        onClick={() => setOpen(!open)}
      />
      {open && <LanguageList onChoose={choose} />}
    </>
  );
}
