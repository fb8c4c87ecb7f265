import { useQuery } from "@tanstack/react-query";
import { Mail, Plus } from "lucide-react";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { mailTexts } from "../texts";
import { mailboxesQuery } from "./api";
import { MailboxCard } from "./MailboxCard";
import { texts } from "./texts";
import { useGmailBinding } from "./useGmailBinding";

export function MailboxTab({ userId }: { userId: string | null }) {
  const t = useText();
  const mailboxes = useQuery(mailboxesQuery(userId));
  const binding = useGmailBinding({ failed: t(texts.startFailed) });
  const reload = () => reloadQueries(mailboxesQuery(userId).queryKey);

  return (
    <Section
      title={t(texts.linked)}
      action={
        <Button
          variant="soft"
          size="sm"
          icon={Plus}
          loading={binding.isPending}
          onClick={() => binding.mutate()}
        >
          {t(texts.add)}
        </Button>
      }
    >
      <QueryView
        query={mailboxes}
        frame={(state) => <Card>{state}</Card>}
        empty={<EmptyPast icon={Mail} title={t(texts.none)} />}
      >
        {(rows) =>
          rows.map((mailbox) => <MailboxCard key={mailbox.id} mailbox={mailbox} onChanged={reload} />)
        }
      </QueryView>
      <p className="text-center text-subtle text-xs">{t(mailTexts.otherProviders)}</p>
    </Section>
  );
}
