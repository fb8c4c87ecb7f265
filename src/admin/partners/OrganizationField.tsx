import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { ChevronDown } from "lucide-react";
import { useId, useState } from "react";
import { TYPING_PAUSE_MS, useDebouncedValue } from "@/core/async/useDebouncedValue";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { controlStyle } from "@/ui/forms/controlStyle";
import { useFieldControl } from "@/ui/forms/Field";
import { SearchInput } from "@/ui/forms/SearchInput";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type Organization, organizationsQuery } from "./api";
import { texts } from "./texts";

interface OrganizationFieldProps {
  value: string | null;
  stored?: Organization | null;
  onChoose(id: string | null): void;
}

/** Reads the organisations only once it is opened. */
export function OrganizationField({ value, stored, onChoose }: OrganizationFieldProps) {
  const t = useConsoleText();
  const nameId = useId();
  const [chosen, setChosen] = useState<Organization | null>(null);
  const [open, setOpen] = useState(false);
  const named = [stored, chosen].find((known) => known?.id === value);

  function choose(organization: Organization | null) {
    setChosen(organization);
    onChoose(organization?.id ?? null);
    setOpen(false);
  }

  return (
    <>
      <button
        type="button"
        aria-haspopup="dialog"
        className={clsx(
          controlStyle,
          "flex h-11.5 cursor-pointer items-center justify-between gap-2 px-3.5 text-left",
        )}
        {...useFieldControl()}
        aria-describedby={nameId}
        onClick={() => setOpen(true)}
      >
        <span id={nameId} className="truncate">
          {named?.org_name ?? t(texts.noOrganization)}
        </span>
        <ChevronDown aria-hidden className="size-4 shrink-0 text-subtle" />
      </button>
      {open && (
        <BottomSheet open title={t(texts.organization)} onOpenChange={setOpen}>
          <OrganizationSearch onChoose={choose} />
        </BottomSheet>
      )}
    </>
  );
}

function OrganizationSearch({ onChoose }: { onChoose(organization: Organization | null): void }) {
  const t = useConsoleText();
  const [typed, setTyped] = useState("");
  const search = useDebouncedValue(typed.trim(), TYPING_PAUSE_MS);
  const organizations = useQuery({ ...organizationsQuery(search), placeholderData: keepPreviousData });
  return (
    <>
      <SearchInput
        autoFocus
        placeholder={t(texts.searchOrganization)}
        value={typed}
        onValueChange={setTyped}
      />
      <QueryView
        query={organizations}
        isEmpty={(found) => search !== "" && found.length === 0}
        empty={<EmptyState title={t(texts.organizationNotFound)} />}
      >
        {(found) => (
          <ListGroup>
            {!search && <ListRow title={t(texts.noOrganization)} onClick={() => onChoose(null)} />}
            {found.map((organization) => (
              <ListRow
                key={organization.id}
                title={organization.org_name}
                onClick={() => onChoose(organization)}
              />
            ))}
          </ListGroup>
        )}
      </QueryView>
    </>
  );
}
