/*
 * Shows one event: its description, finals date, what can be done about registering, and its
 * active contestants in order of standing. EventView finds the event by its slug, and EventDetails
 * then loads the contestants by the event's id. The two loads therefore run one after the other,
 * and the event's own card is visible while the contestants are still on their way. The theme is
 * resolved once here and passed down to each card.
 */
import { useQuery } from "@tanstack/react-query";
import { Users } from "lucide-react";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { useNavigate } from "@/ui/frame/useNavigate";
import { usePageantTheme } from "../theme/theme";
import { contestantsQuery, type PageantEvent } from "./api";
import { ContestantCard } from "./ContestantCard";
import { EventView } from "./EventView";
import { FinalsDate } from "./FinalsDate";
import { CENTRE_PATH, eventPath } from "./paths";
import { texts } from "./texts";

function EventDetails({ event }: { event: PageantEvent }) {
  const t = useText();
  // Going back opens the contest list and replaces the current history entry, so this page isn't
  // left behind in the history. The status decides what the first card offers: "registration"
  // shows the button, "upcoming" shows a note, and other statuses show neither.
  const navigate = useNavigate();
  const theme = usePageantTheme(event.theme_config);
  const contestants = useQuery(contestantsQuery(event.id));
  // Stays undefined until the contestants are loaded, so no count appears too early. An empty
  // array is truthy, so an event without contestants still shows a count of 0. The cards further
  // down take their place from the row's index, which is right only while the query keeps its sort
  // order. Two contestants with 50 votes each and 20 and 10 points get places 1 and 2, not a
  // shared one.
  const count = contestants.data && t(texts.count(theme, contestants.data.length));

  return (
    <Page title={`${theme.icon_event} ${event.name}`} onBack={() => navigate(CENTRE_PATH, { replace: true })}>
      <Card variant="accent" className="flex flex-col gap-3">
        {event.description && <p className="wrap-anywhere whitespace-pre-line">{event.description}</p>}
        <FinalsDate at={event.finals_at} />
        {event.status === "registration" && (
          <ButtonLink block variant="brand" size="lg" to={`${eventPath(event.slug)}/register`}>
            {t(texts.register(theme))}
          </ButtonLink>
        )}
        {event.status === "upcoming" && (
          <p className="rounded-control bg-fill p-3 text-center text-muted text-sm">{t(texts.notOpen)}</p>
        )}
      </Card>

      <Section title={t(texts.standings(theme))} action={<span className="text-muted text-sm">{count}</span>}>
        <QueryView
          query={contestants}
          empty={<EmptyState icon={Users} title={t(texts.noContestants(theme))} />}
        >
          {(rows) => (
            <div className="grid grid-cols-2 gap-3 sm:grid-cols-3">
              {rows.map((row, index) => (
                <ContestantCard
                  key={row.id}
                  contestant={row}
                  place={index + 1}
                  slug={event.slug}
                  theme={theme}
                />
              ))}
            </div>
          )}
        </QueryView>
      </Section>
    </Page>
  );
}

export default function PageantEventPage() {
  return <EventView>{(event) => <EventDetails event={event} />}</EventView>;
}
