import { Search, Users } from "lucide-react";
import { useState } from "react";
import { findCountry, regionalIndicatorFlag } from "@/core/identity/countries";
import { untranslated } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Avatar } from "@/ui/content/Avatar";
import { CardButton } from "@/ui/content/Card";
import { SearchInput } from "@/ui/forms/SearchInput";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { withoutAccents } from "../../../supabase/functions/_shared/catalogues/withoutAccents";
import { grouped } from "../season/figures";
import type { Contestant } from "./contestant";
import { texts } from "./texts";

interface ContestantPickerProps {
  /** The leader first. */
  contestants: Contestant[];
  selectedId?: string;
  onSelect(id: string): void;
  onConfirm(): void;
  onClose(): void;
}

const reveal = (row: HTMLElement | null) => row?.scrollIntoView({ block: "nearest" });

const countryOf = (code: string) => findCountry(code) ?? untranslated(code);

function matches({ name, country_code }: Contestant, query: string) {
  const { en, zh } = countryOf(country_code);
  return !query.trim() || [name, en, zh, country_code].some((text) => withoutAccents(text).includes(query));
}

export function ContestantPicker({
  contestants,
  selectedId,
  onSelect,
  onConfirm,
  onClose,
}: ContestantPickerProps) {
  const t = useText();
  const [query, setQuery] = useState("");
  const shown = contestants
    .map((contestant, index) => ({ ...contestant, position: index + 1 }))
    .filter((contestant) => matches(contestant, withoutAccents(query)));

  return (
    <Page
      title={t(texts.choose)}
      onBack={onClose}
      bodyClassName="gap-2"
      toolbar={
        <SearchInput
          aria-label={t(texts.search)}
          placeholder={t(texts.search)}
          value={query}
          onValueChange={setQuery}
        />
      }
      footer={
        // Whoever searches and sees another one would vote for the one who was chosen before.
        <Button block size="lg" disabled={!shown.some(({ id }) => id === selectedId)} onClick={onConfirm}>
          {t(texts.confirm)}
        </Button>
      }
    >
      {contestants.length === 0 && <EmptyState icon={Users} title={t(texts.none)} />}
      {contestants.length > 0 && shown.length === 0 && <EmptyState icon={Search} title={t(texts.noMatch)} />}
      {shown.map(({ id, name, photo_url, country_code, total_votes, position }) => (
        <CardButton
          key={id}
          padding="sm"
          ref={id === selectedId ? reveal : undefined}
          aria-pressed={id === selectedId}
          onClick={() => onSelect(id)}
          className="flex items-center gap-3 aria-pressed:border-success aria-pressed:bg-success-soft"
        >
          <span className="relative flex">
            <Avatar src={photo_url} name={name} size="lg" fallback={regionalIndicatorFlag(country_code)} />
            {position === 1 && <span className="absolute -top-2.5 -right-1.5 rotate-25">👑</span>}
          </span>
          <span className="min-w-0 flex-1">
            <span className="block truncate font-semibold">{name}</span>
            <span className="block truncate text-muted text-sm">
              {regionalIndicatorFlag(country_code)} {t(countryOf(country_code))} · #{position}
            </span>
          </span>
          <span className="text-right text-muted text-xs">
            <span className="block font-semibold text-body text-fg tabular-nums">{grouped(total_votes)}</span>
            {t(texts.votes)}
          </span>
        </CardButton>
      ))}
    </Page>
  );
}
