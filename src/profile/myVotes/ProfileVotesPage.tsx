/*
 * Shows the votes that the signed-in user has cast: two totals on top, then a log that grows in
 * steps. The page runs the query and leaves its states to QueryView, and VoteHistory receives the
 * loaded votes. Rows and totals both take their amounts from paidFor, so they follow the same
 * rules.
 */
import { useQuery } from "@tanstack/react-query";
import { Trophy } from "lucide-react";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { useAuthReady } from "@/core/auth/session";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { toDateTimeLocal } from "@/core/format/dates";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { GrowingList } from "@/ui/content/GrowingList";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { type MyVote, myVotesQuery } from "./api";
import { paidFor } from "./paidFor";
import { textRule, texts } from "./texts";

/**
 * The joined contestant is renamed to the singular because it is one record, and it may be absent.
 * The remaining fields keep the name vote.
 */
function VoteRow({ vote: { contestants: contestant, ...vote } }: { vote: MyVote }) {
  const t = useText(textRule);
  // An empty name falls through as well, first to the contestant stored on the vote itself. If
  // that is empty too, the title says unknown and the avatar gets "?".
  const name = contestant?.name || vote.pageant_contestant;
  const at = toDateTimeLocal(vote.created_at).replace("T", " ");
  return (
    <ListRow
      truncate
      leading={<UserAvatar src={contestant?.photo_url} name={name || "?"} />}
      title={name || t(texts.unknown)}
      description={[vote.vote_type, at, vote.pageant_events?.name].filter(Boolean).join(" · ")}
      value={
        <>
          <span className="block font-semibold text-body text-success">
            +{vote.vote_count.toLocaleString()}
          </span>
          {paidFor([vote])}
        </>
      }
    />
  );
}

function VoteHistory({ votes }: { votes: MyVote[] }) {
  const t = useText(textRule);
  // Sums the whole list, not just the rows on screen: with 50 votes, the total covers all 50 while
  // the log begins with 20.
  const count = votes.reduce((total, vote) => total + vote.vote_count, 0);
  // The total falls back to "$0.00" when paidFor has nothing to show, whereas a row has no such
  // fallback.
  const totals = [
    { label: t(texts.totalVotes), value: count.toLocaleString() },
    { label: t(texts.spent), value: paidFor(votes) || "$0.00" },
  ];

  return (
    <>
      <dl className="flex flex-wrap gap-3 *:min-w-min *:flex-1">
        {totals.map(({ label, value }) => (
          <Card key={label} variant="accent">
            <dt className="text-muted text-sm">{label}</dt>
            <dd className="text-headline tabular-nums">{value}</dd>
          </Card>
        ))}
      </dl>
      <Section title={t(texts.log)}>
        <GrowingList items={votes} step={20}>
          {(shown) => (
            <ListGroup>
              {shown.map((vote) => (
                <VoteRow key={vote.id} vote={vote} />
              ))}
            </ListGroup>
          )}
        </GrowingList>
      </Section>
    </>
  );
}

export default function ProfileVotesPage() {
  const t = useText(textRule);
  const votes = useQuery(myVotesQuery(useAuthReady().accountId));
  // Offered only in the empty state, as the way to a first vote.
  const toArena = <ButtonLink to="/home/arena">{t(texts.toArena)}</ButtonLink>;

  return (
    <Page title={t(texts.title)} backFallback="/home/profile">
      <QueryView query={votes} empty={<EmptyPast icon={Trophy} title={t(texts.none)} action={toArena} />}>
        {(rows) => <VoteHistory votes={rows} />}
      </QueryView>
    </Page>
  );
}
