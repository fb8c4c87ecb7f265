/*
 * Looks for the user's phone contacts among the app's users and lets the user befriend those
 * found, singly or all at once. A press on the button leads through the checks for the app and the
 * permission to the scan, and a finished scan puts the list in the button's place. The list keeps
 * the states of its requests, and they decide both what each row offers and whom the common button
 * covers.
 */
import { useMutation } from "@tanstack/react-query";
import { BookUser, ShieldCheck } from "lucide-react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { isNative } from "@/platform/native/bridge";
import { PERMISSION_PROBES } from "@/platform/permissions";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { ListGroup } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import type { Person } from "./api";
import { PersonRow } from "./PersonRow";
import { scanContacts } from "./scanContacts";
import { texts } from "./texts";
import { useFriendRequests } from "./useFriendRequests";

function Matches({ people }: { people: Person[] }) {
  const t = useText();
  const { add, stateOf } = useFriendRequests("imported");
  // Worked out on each render, so the count on the button falls with each request that starts.
  // Someone whose request failed is back at "add" and counts again.
  const open = people.filter((person) => stateOf(person) === "add");

  const addAll = useMutation({
    async mutationFn() {
      const outcomes = [];
      // One request at a time, over the people who were open at the press. A failure does not stop
      // the rest, because `add` gives false instead of throwing.
      for (const person of open) outcomes.push(await add(person));
      // With three people of whom the second fails, the outcomes are a text, false and a text, so
      // the common success is not announced; `add` has already reported the failure.
      if (outcomes.every(Boolean)) toast.success(t(texts.allAdded));
    },
  });

  if (people.length === 0) return <EmptyState icon={BookUser} title={t(texts.noneOnZumi)} />;
  return (
    <>
      <Button
        variant="soft"
        disabled={open.length === 0}
        loading={addAll.isPending}
        onClick={() => addAll.mutate()}
      >
        {t(texts.addAll(open.length))}
      </Button>
      <ListGroup>
        {people.map((person) => (
          <PersonRow key={person.user_id} person={person} state={stateOf(person)} onAdd={() => add(person)} />
        ))}
      </ListGroup>
    </>
  );
}

export default function ContactsMatchPage() {
  const t = useText();
  const { accountId } = useAuthReady();
  const scan = useMutation({
    mutationFn: () => scanContacts(accountId),
    // Null means that the address book held no usable number, while an empty list means that none
    // of its numbers matched. Both count as a success of the scan, so either way the page goes on
    // to the empty state.
    onSuccess: (people) =>
      people ? toast.success(t(texts.found(people.length))) : toast.info(t(texts.noContacts)),
    onError: (error) => toast.error(t(texts.scanFailed), { description: explainFailure(error) }),
  });

  async function start() {
    // The order matters: the permission is asked about only inside the app, and the address book
    // is read only once it is granted.
    if (!isNative()) toast.info(t(texts.appOnly));
    else if ((await PERMISSION_PROBES.contacts()) === "granted") scan.mutate();
    else toast.error(t(texts.permissionRequired));
  }

  return (
    <Page title={t(texts.contacts)} backFallback="/home/add-friend">
      <Alert role="note" icon={ShieldCheck}>
        {t(texts.privacy)}
      </Alert>
      {scan.isSuccess ? (
        <Matches people={scan.data ?? []} />
      ) : (
        <Button size="lg" icon={BookUser} loading={scan.isPending} onClick={start}>
          {t(scan.isPending ? texts.scanning : texts.match)}
        </Button>
      )}
    </Page>
  );
}
