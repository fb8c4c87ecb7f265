import { useState } from "react";
import { searchFor } from "@/core/format/searchFor";
import { COUNTRIES, findCountry } from "@/core/identity/countries";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Field } from "@/ui/forms/Field";
import { SearchInput } from "@/ui/forms/SearchInput";
import { useConsoleText } from "../panelKit/useConsoleText";
import { texts } from "./texts";

/** `code` is empty while no country is chosen, and typing empties it. */
export function CountryField({ code, onChange }: { code: string; onChange(code: string): void }) {
  const t = useConsoleText();
  const [search, setSearch] = useState("");
  const chosen = findCountry(code);
  const isSought = searchFor(search);
  const matches = COUNTRIES.filter((country) => isSought(country.code, country.en, country.zh));

  function type(text: string) {
    setSearch(text);
    onChange("");
  }

  return (
    <div className="flex flex-col gap-2">
      <Field label={t(texts.country)} hint={chosen && `${t(texts.selected)}${chosen.flag} ${t(chosen)}`}>
        <SearchInput
          aria-label={t(texts.country)}
          placeholder={t(texts.countryPlaceholder)}
          value={chosen ? t(chosen) : search}
          onValueChange={type}
        />
      </Field>
      {!chosen && (
        <ListGroup>
          {/* biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls even while its buttons are disabled */}
          <div tabIndex={0} className="max-h-52 divide-y overflow-y-auto -outline-offset-2">
            {matches.length === 0 && (
              <p className="p-4 text-center text-muted text-sm">{t(texts.noMatches)}</p>
            )}
            {matches.map((country) => (
              <ListRow
                key={country.code}
                leading={<span aria-hidden>{country.flag}</span>}
                title={t(country)}
                value={country.code}
                onClick={() => onChange(country.code)}
              />
            ))}
          </div>
        </ListGroup>
      )}
    </div>
  );
}
