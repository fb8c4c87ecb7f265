/*
 * Lists the contacts as rows to tap and reports the tapped one to the parent, in the order in
 * which contactsQuery delivers them. While sendingTo holds an id, that row shows a spinner and the
 * whole list is disabled, so no second recipient can be picked until the parent sets it back to
 * null.
 */
import { useQuery } from "@tanstack/react-query";
import { Users } from "lucide-react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { Badge } from "@/ui/content/Badge";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { Spinner } from "@/ui/frame/Spinner";
import { contactsQuery } from "./api";
import { texts } from "./texts";

export type Recipient = { user_id: string; display_name: string };

interface ContactListProps {
  language: "en" | "zh";
  sendingTo: string | null;
  onPick: (recipient: Recipient) => void;
}

export function ContactList({ language, sendingTo, onPick }: ContactListProps) {
  const query = useQuery(contactsQuery);
  return (
    <QueryView query={query} empty={<EmptyState icon={Users} title={texts.noContacts[language]} />}>
      {(contacts) => (
        <ListGroup>
          {contacts.map(({ user_id, display_name, avatar_url, zumi_number, source }) => {
            // Uses || so that an empty name falls through as well as null. The picked recipient
            // carries this resolved name, so the question and the toast show what the row showed.
            const name = display_name || zumi_number || texts.user[language];
            // A contact without a user_id gets no row, as there would be nobody to send to.
            return (
              user_id && (
                <ListRow
                  key={user_id}
                  leading={<UserAvatar src={avatar_url} name={name} />}
                  title={name}
                  description={zumi_number ?? "—"}
                  value={
                    sendingTo === user_id ? (
                      <Spinner />
                    ) : (
                      source === "friend" && <Badge variant="accent">{texts.friend[language]}</Badge>
                    )
                  }
                  disabled={sendingTo !== null}
                  onClick={() => onPick({ user_id, display_name: name })}
                />
              )
            );
          })}
        </ListGroup>
      )}
    </QueryView>
  );
}
