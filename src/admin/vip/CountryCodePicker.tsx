/*
 * Searches the country list as the user types and hands the chosen code to the caller. The choice
 * itself lives with the caller; the only state here is the search text, which also tells whether
 * the list is open. Focus opens the list with an empty search, and choosing a country or leaving
 * the picker closes it and brings back the label of the choice.
 */
import { useState } from "react";
import { COUNTRIES, findCountry } from "@/core/identity/countries";
import { Button } from "@/ui/actions/Button";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { Mono } from "../panelKit/display/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import { grantTexts } from "./texts";

/**
 * Codes and Chinese names match from their start, English names anywhere, so "land" finds each
 * country with that in its English name. Matches keep the order of COUNTRIES and are cut at 30; an
 * empty search shows the first 20.
 */
function matchingCountries(query: string) {
  const wanted = query.trim().toLowerCase();
  if (!wanted) return COUNTRIES.slice(0, 20);
  return COUNTRIES.filter(
    ({ code, en, zh }) =>
      code.toLowerCase().startsWith(wanted) || en.toLowerCase().includes(wanted) || zh.startsWith(wanted),
  ).slice(0, 30);
}

/** On a phone the list opens below the screen's edge, and typing would seem to do nothing. */
const reveal = (list: HTMLElement | null) => list?.scrollIntoView({ block: "nearest" });

export function CountryCodePicker({ value, onChange }: { value: string; onChange(code: string): void }) {
  const t = useConsoleText();
  /** Null while the list is closed. */
  const [query, setQuery] = useState<string | null>(null);
  // When no country is found for the value, the closed field is empty and has no clear button.
  const chosen = findCountry(value);
  const matches = query === null ? [] : matchingCountries(query);

  // The clear button comes here too, with an empty code. The field may keep its focus after a
  // choice, so no new focus event follows; typing then opens the list again through the change
  // handler.
  function choose(code: string) {
    onChange(code);
    setQuery(null);
  }

  // Pressing the mouse on a country would move the focus before the click arrives, so its default
  // is prevented. On blur, relatedTarget is the element that receives the focus, and null when
  // none does; contains(null) is false, so the list closes then as well.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the list stays while the focus is in the field or in it
    <div
      className="relative"
      onBlur={({ currentTarget, relatedTarget }) => currentTarget.contains(relatedTarget) || setQuery(null)}
    >
      <Field label={t(grantTexts.country)}>
        <Input
          placeholder={t(grantTexts.countryExample)}
          autoComplete="off"
          value={query ?? (chosen ? `${chosen.flag} ${t(chosen)} (${chosen.code})` : "")}
          onFocus={() => setQuery("")}
          onChange={(event) => setQuery(event.target.value)}
          suffix={
            chosen && (
              <Button size="sm" variant="ghost" onClick={() => choose("")}>
                {t(grantTexts.clear)}
              </Button>
            )
          }
        />
      </Field>
      {matches.length > 0 && (
        <div
          ref={reveal}
          className="absolute inset-x-0 top-full z-sticky mt-1 max-h-56 overflow-y-auto rounded-control border bg-raised p-1 shadow-float"
        >
          {matches.map((country) => (
            <button
              key={country.code}
              type="button"
              className="flex min-h-11 w-full items-center gap-2 rounded-lg px-3 text-left -outline-offset-2 hover:bg-fill"
              onMouseDown={(event) => event.preventDefault()}
              onClick={() => choose(country.code)}
            >
              {country.flag} <Mono>{country.code}</Mono> {t(country)}
            </button>
          ))}
        </div>
      )}
    </div>
  );
}
