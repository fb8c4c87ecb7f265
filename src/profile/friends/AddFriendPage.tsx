/*
 * Finds a person by number and lets the user ask them to be friends. The number is typed or comes
 * with the link's `u` parameter, and both pass through the same filter before the search. The
 * person found appears as a row, whose state comes from `useFriendRequests`, so a request that has
 * been sent shows without a new search.
 */
import { useMutation } from "@tanstack/react-query";
import { BookUser, Link2, Search } from "lucide-react";
import { useEffect, useState } from "react";
import { useSearchParams } from "react-router";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Page } from "@/ui/frame/Page";
import { digitsOf } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { findPerson } from "./api";
import { PersonRow } from "./PersonRow";
import { texts } from "./texts";
import { useFriendRequests } from "./useFriendRequests";

/**
 * Holds for both ways in: the button stays disabled below it, and a shorter number from a link
 * fills the field without a search.
 */
const SHORTEST_SEARCH = 6;

/**
 * Keeps the digits alone, and at most the first eleven, so pasted spaces or dashes do no harm.
 */
const asNumber = (text: string) => digitsOf(text).slice(0, 11);

export default function AddFriendPage() {
  const t = useText();
  const { accountId } = useAuthReady();
  const linked = asNumber(useSearchParams()[0].get("u") ?? "");
  const [number, setNumber] = useState(linked);
  const { add, stateOf } = useFriendRequests("manual");

  // A new search clears `data` while it runs, so the row of the person found before disappears at
  // once and cannot be taken for the new result.
  const {
    mutate: search,
    data: person,
    isPending: isSearching,
  } = useMutation({
    // Without an account there is no friendship to look up, and the person counts as a stranger.
    mutationFn: (wanted: string) => findPerson(wanted, accountId),
    // An unknown number is no error: the search succeeds with null. The fixed id, shared with
    // failures, lets a new message replace the last one instead of piling up.
    onSuccess: (found) => found ?? toast.error(t(texts.notFound), { id: "find-friend" }),
    onError: (error) => toast.error(explainFailure(error), { id: "find-friend" }),
  });

  // The scanner can bring another number while the page is open.
  useEffect(() => {
    // The field follows the link, replacing what was typed. `search` keeps its identity between
    // renders, so the effect runs again only when the linked number changes.
    setNumber(linked);
    if (linked.length >= SHORTEST_SEARCH) search(linked);
  }, [linked, search]);

  return (
    <Page title={t(texts.addFriend)}>
      <Form onSubmit={() => search(number)} className="field-row">
        <Input
          icon={Search}
          inputMode="numeric"
          aria-label={t(texts.enterNumber)}
          placeholder={t(texts.enterNumber)}
          value={number}
          onChange={(event) => setNumber(asNumber(event.target.value))}
        />
        <Button type="submit" className="px-3.5" disabled={isSearching || number.length < SHORTEST_SEARCH}>
          {t(texts.search)}
        </Button>
      </Form>
      {person && (
        <ListGroup className="animate-rise">
          <PersonRow
            person={person}
            state={stateOf(person)}
            onAdd={async () => {
              // `add` reports its own failures and then gives false, so only a success is told
              // here.
              const outcome = await add(person);
              if (outcome) toast.success(t(outcome));
            }}
          />
        </ListGroup>
      )}
      <ListGroup>
        <ListRow icon={BookUser} tone="success" title={t(texts.fromContacts)} to="/home/contacts-match" />
        <ListRow icon={Link2} title={t(texts.inviteNew)} to="/home/invite" />
      </ListGroup>
    </Page>
  );
}
