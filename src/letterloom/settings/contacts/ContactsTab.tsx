import { useMutation, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { isEmailAddress } from "@/accounts/register/signupRules";
import { reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { Switch } from "@/ui/forms/Switch";
import { QueryView } from "@/ui/frame/QueryView";
import { bareAddress } from "../../../../supabase/functions/_shared/catalogues/bareAddress";
import { reportFailure } from "../../reportFailure";
import { delegateRulesQuery, saveDelegateRules } from "../api";
import { EntryList } from "../EntryList";
import { SettingCard } from "../SettingCard";
import { texts } from "./texts";

const LISTS = ["whitelist_contacts", "blacklist_contacts"] as const;

export function ContactsTab({ userId }: { userId: string | null }) {
  const t = useText();
  const rules = useQuery(delegateRulesQuery(userId));
  return (
    <QueryView query={rules}>
      {(stored) => (
        <>
          <Card>
            <Switch defaultChecked label={t(texts.smartLearning)} description={t(texts.smartLearningNote)} />
          </Card>
          {LISTS.map((list) => (
            <ContactList key={list} userId={userId} list={list} stored={stored[list]} />
          ))}
        </>
      )}
    </QueryView>
  );
}

interface ContactListProps {
  userId: string | null;
  list: (typeof LISTS)[number];
  stored: string[];
}

/** Every change is saved at once, and shown only when it is stored. */
function ContactList({ userId, list, stored }: ContactListProps) {
  const t = useText();
  const [typed, setTyped] = useState("");
  const saving = useMutation({
    mutationFn: async (entries: string[]) =>
      userId && saveDelegateRules(userId, { edited: { [list]: entries }, read: { [list]: stored } }),
    onError: reportFailure,
    // After a failure too: another device may have changed the list.
    onSettled: () => reloadQueries(delegateRulesQuery(userId).queryKey),
  });

  function add(entries: string[]) {
    // Mail programs copy "Bob <bob@example.com>", also with invisible signs. Those would match no sender, and mute nobody.
    const address = bareAddress((entries.at(-1) ?? "").replace(/[\p{Cf},;]/gu, ""));
    if (!address || !isEmailAddress(address)) {
      toast.error(t(texts.notAnAddress));
      return false;
    }
    return saving
      .mutateAsync([...new Set([...stored, address])], {
        onSuccess: () => toast.success(t(texts[list].added)),
      })
      .then(
        () => true,
        () => false,
      );
  }

  return (
    <SettingCard title={t(texts[list].title)} figure={stored.length}>
      <EntryList
        lowerCase
        entries={stored}
        typed={typed}
        setTyped={setTyped}
        tone={list === "whitelist_contacts" ? "success" : "danger"}
        placeholder={t(texts.address)}
        none={t(texts[list].none)}
        disabled={!userId || saving.isPending}
        onAdd={add}
        onRemove={(entries) => saving.mutate(entries)}
      />
    </SettingCard>
  );
}
