import { UsersRound } from "lucide-react";
import { type ReactNode, useState } from "react";
import { searchFor } from "@/core/format/searchFor";
import { Checkbox } from "@/ui/forms/Checkbox";
import { SearchInput } from "@/ui/forms/SearchInput";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView, type Read } from "@/ui/frame/QueryView";

interface Choice {
  key: string;
  picture: ReactNode;
  name: string;
  detail: string;
}

export interface Picking {
  /** Keys, in the order in which they were picked. */
  picked: string[];
  onPickedChange: (picked: string[]) => void;
}

interface ContactPickerProps<Contact> extends Picking {
  query: Read<Contact[]>;
  describe: (contact: Contact) => Choice;
  searchLabel: string;
  emptyTitle: string;
}

export function ContactPicker<Contact>({
  query,
  describe,
  searchLabel,
  emptyTitle,
  picked,
  onPickedChange,
}: ContactPickerProps<Contact>) {
  const [search, setSearch] = useState("");
  const isSought = searchFor(search);
  const found = query.data?.map(describe).filter(({ name, detail }) => isSought(name, detail));
  const pick = (key: string, on: boolean) =>
    onPickedChange(on ? [...picked, key] : picked.filter((each) => each !== key));

  return (
    <>
      <SearchInput
        value={search}
        onValueChange={setSearch}
        aria-label={searchLabel}
        placeholder={searchLabel}
      />
      <QueryView
        query={{ ...query, data: found }}
        empty={<EmptyState icon={UsersRound} title={emptyTitle} className="py-4" />}
      >
        {(choices) => (
          <div className="-mx-2">
            {choices.map(({ key, picture, name, detail }) => (
              // biome-ignore lint/a11y/noLabelWithoutControl: the checkbox is its control
              <label
                key={key}
                className="flex cursor-pointer items-center gap-3 rounded-control p-2 hover:bg-fill"
              >
                {picture}
                <span className="min-w-0 flex-1">
                  <span className="block truncate font-medium">{name}</span>
                  <span className="block truncate text-muted text-sm tabular-nums">{detail}</span>
                </span>
                <Checkbox
                  aria-label={name}
                  checked={picked.includes(key)}
                  onCheckedChange={(on) => pick(key, on)}
                />
              </label>
            ))}
          </div>
        )}
      </QueryView>
    </>
  );
}
