/*
 * Finds a user by a typed number and shows who it is. The hook holds the number and its lookup,
 * the field displays them, and the dialog that owns both calls withChosen on submit, so the user
 * acted on is the one shown under the input.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { explainFailure } from "@/core/backend/explainFailure";
import { type FoundUser, typedNumberQuery } from "@/core/identity/findByNumber";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import type { Text } from "@/core/language/text";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { useConsoleText } from "../panelKit/useConsoleText";
import { refusals, texts } from "./texts";

/** Somebody whom the owner chooses by their number, and whose name they read before anything is done. */
export function useUserByNumber() {
  const t = useConsoleText();
  const [number, setNumber] = useState("");
  const lookup = useQuery(typedNumberQuery(number));
  const chosen = lookup.data;
  return {
    number,
    setNumber,
    lookup,
    // Without a found user, act is not called. The message then depends on the input: an empty one
    // asks for a number, while a filled one, still loading, failed or nobody's, asks to check the
    // name.
    withChosen(act: (user: FoundUser) => void) {
      if (chosen) act(chosen);
      else toast.error(t(number ? texts.checkName : texts.enterNumber));
    },
  };
}

interface UserByNumberFieldProps {
  label: Text;
  user: ReturnType<typeof useUserByNumber>;
}

export function UserByNumberField({ label, user: { number, setNumber, lookup } }: UserByNumberFieldProps) {
  const t = useConsoleText();
  // Null means the lookup ended without finding anyone, while undefined means there is no answer
  // yet, so the strict comparison keeps the error away during loading.
  const isNobodys = lookup.data === null && t(refusals.user_not_found);
  // Typing is normalised before it is stored, so the input shows the same number that is looked
  // up. A failed first load goes before the not-found message.
  return (
    <Field
      label={t(label)}
      hint={lookup.data && <FoundUserLine {...lookup.data} />}
      error={lookup.isLoadingError ? explainFailure(lookup.error) : isNobodys}
    >
      <Input
        inputMode="numeric"
        autoComplete="off"
        placeholder="e.g. 21100000123"
        value={number}
        onChange={(event) => setNumber(normalizeCallNumber(event.target.value))}
      />
    </Field>
  );
}

function FoundUserLine({ display_name, zumi_number, avatar_url }: FoundUser) {
  const name = display_name || zumi_number;
  return (
    <span className="flex items-center gap-2 py-1 text-fg text-sm">
      <UserAvatar src={avatar_url} name={name} size="sm" />
      <span className="truncate font-medium">{name}</span>
    </span>
  );
}
