/*
 * Shows a contestant's public page, found by the event slug and contestant number in the route.
 * The outer component runs the query and frames its states; once a profile has loaded, Profile
 * reads the theme and the answers from it and lays out the sections. Voting opens in a dialog from
 * the footer, unless the event or the contestant is closed to votes, when the reason stands there
 * instead.
 */
import { useQuery } from "@tanstack/react-query";
import { SearchX } from "lucide-react";
import { useState } from "react";
import { useParams } from "react-router";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { eventPath } from "../events/paths";
import { usePageantTheme } from "../theme/theme";
import { PageantVoteDialog } from "../vote/PageantVoteDialog";
import { closedTexts } from "../vote/texts";
import { useWhyClosed } from "../vote/useWhyClosed";
import { Answers } from "./Answers";
import { type ContestantProfile, contestantProfileQuery } from "./api";
import { ComingSoonOptionButton } from "./ComingSoonOptionButton";
import { ContestantHeader } from "./ContestantHeader";
import { parseRegistrationQa } from "./registrationQa";
import { texts } from "./texts";

/**
 * Kept apart from the page component because its hooks need a loaded profile, and hooks cannot run
 * conditionally.
 */
function Profile({ profile, slug }: { profile: ContestantProfile; slug: string }) {
  const t = useText();
  const { event, contestant, kb_items } = profile;
  // The event's theme arrives unchecked from the query, so everything below uses this result and
  // not event.theme_config.
  const theme = usePageantTheme(event.theme_config);
  // No stored answers give an empty array, and the section about the contestant is then left out.
  const pairs = parseRegistrationQa(kb_items);
  // The dialog is always rendered and this state opens it. It gets the event's id added, because
  // the profile holds the event and the contestant separately.
  const [isVoting, setVoting] = useState(false);
  const isActive = contestant.status === "active";
  // The event's reason comes first, so an inactive contestant in a closed event shows why the
  // event is closed. Null means that voting is open, and only then does the footer hold the
  // button.
  const closed = useWhyClosed(event) ?? (isActive ? null : closedTexts.contestant_not_active);

  return (
    <Page
      title={event.name}
      alwaysBackTo={eventPath(slug)}
      footer={
        closed ? (
          <p className="py-2 text-center text-muted">{t(closed)}</p>
        ) : (
          <Button block variant="brand" size="lg" onClick={() => setVoting(true)}>
            {t(texts.vote(theme))}
          </Button>
        )
      }
    >
      <ContestantHeader profile={profile} theme={theme} />
      <ButtonLink variant="link" className="self-center" to={`${eventPath(slug)}/leaderboard`}>
        {t(texts.leaderboard)}
      </ButtonLink>
      {pairs.length > 0 && (
        <Section title={t(texts.about(theme))}>
          <Answers pairs={pairs} />
        </Section>
      )}
      <Section title={t(texts.engage(theme))}>
        {theme.interaction_tiers.length === 0 && (
          <p className="px-1 text-muted text-sm">{t(texts.noTiers)}</p>
        )}
        {theme.interaction_tiers.map(({ type, label, price_quon, unit }) => (
          <ComingSoonOptionButton
            key={type + label}
            type={type}
            label={label}
            price={`${formatQuon(price_quon, "price")} Quon/${t(unit === "per_min" ? texts.perMinute : texts.perItem)}`}
            soonLabel={t(texts.soon)}
          />
        ))}
      </Section>
      <PageantVoteDialog
        contestant={{ ...contestant, event_id: event.id }}
        open={isVoting}
        onOpenChange={setVoting}
      />
    </Page>
  );
}

/**
 * While there is no profile the frame has no event name to use as a title, but it still offers the
 * way back to the event.
 */
export default function PageantContestantPage() {
  const t = useText();
  // A missing parameter becomes "", so the query and the paths get strings. The number stays text,
  // as it came from the URL.
  const { slug = "", number = "" } = useParams();
  return (
    <QueryView
      query={useQuery(contestantProfileQuery(slug, number))}
      empty={<EmptyState icon={SearchX} title={t(texts.notFound)} description={t(texts.notFoundHint)} />}
      frame={(state) => <Page alwaysBackTo={eventPath(slug)}>{state}</Page>}
    >
      {(profile) => <Profile profile={profile} slug={slug} />}
    </QueryView>
  );
}
