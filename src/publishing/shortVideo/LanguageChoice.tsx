/*
 * Lets the user tick languages for a video, with a search field and buttons to tick all or none.
 * The selection is a list of language codes owned by the parent, and only the search text is kept
 * here. Ticks therefore survive when a search hides their chips.
 */
import { useState } from "react";
import { searchFor } from "@/core/format/searchFor";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { SearchInput } from "@/ui/forms/SearchInput";
import { Section } from "@/ui/frame/Section";
import { ChoiceChips } from "./ChoiceChips";
import { texts } from "./texts";

/**
 * Gives each entry the shape that ChoiceChips takes as an option.
 */
const language = (id: string, name: string, icon: string) => ({ id, name, icon });

const PUBLISH_LANGUAGES = [
  language("zh-CN", "中文简体", "🇨🇳"),
  language("zh-TW", "中文繁體", "🇹🇼"),
  language("en", "English", "🇺🇸"),
  language("ja", "日本語", "🇯🇵"),
  language("ko", "한국어", "🇰🇷"),
  language("es", "Español", "🇪🇸"),
  language("pt", "Português", "🇧🇷"),
  language("fr", "Français", "🇫🇷"),
  language("de", "Deutsch", "🇩🇪"),
  language("it", "Italiano", "🇮🇹"),
  language("ru", "Русский", "🇷🇺"),
  language("ar", "العربية", "🇸🇦"),
  language("th", "ภาษาไทย", "🇹🇭"),
  language("vi", "Tiếng Việt", "🇻🇳"),
  language("id", "Bahasa Indonesia", "🇮🇩"),
  language("tr", "Türkçe", "🇹🇷"),
  language("hi", "हिन्दी", "🇮🇳"),
];

export function LanguageChoice({
  selected,
  onChange,
}: {
  selected: string[];
  onChange: (selected: string[]) => void;
}) {
  const t = useText();
  const [search, setSearch] = useState("");
  const isSought = searchFor(search);
  // Code and native name are both handed to the search, so that either can be used to look for a
  // language.
  const found = PUBLISH_LANGUAGES.filter(({ id, name }) => isSought(id, name));

  // All and Clear act on the full list even while a search narrows the chips. Folding applies only
  // when the search is blank: 12 of the 17 languages show, and the last chip stands for 5. A
  // search turns it off, so that no match is hidden.
  return (
    <Section
      title={t(texts.selectLanguages)}
      action={
        <div className="flex">
          <Button size="sm" variant="ghost" onClick={() => onChange(PUBLISH_LANGUAGES.map(({ id }) => id))}>
            {t(texts.all)}
          </Button>
          <Button size="sm" variant="ghost" onClick={() => onChange([])}>
            {t(texts.clear)}
          </Button>
        </div>
      }
    >
      <SearchInput value={search} onValueChange={setSearch} placeholder={t(texts.searchLanguages)} />
      <ChoiceChips
        options={found}
        selected={selected}
        onChange={onChange}
        folded={search.trim() ? undefined : { after: 12, label: (hidden) => t(texts.moreLanguages(hidden)) }}
      />
      <p className="text-muted text-xs">{t(texts.onlyNoted)}</p>
    </Section>
  );
}
