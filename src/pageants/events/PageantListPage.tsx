/*
 * Lists the contests, with chips that narrow them to one type, and links to the user's own entry
 * if there is one. The chosen type is the page's only local state; it goes into the events query,
 * so picking a chip changes the query key and loads that type's list. The row for the arena
 * belongs to the unfiltered view and disappears once a type is chosen.
 */
import { useQuery } from "@tanstack/react-query";
import { Star, Trophy } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { IconTile } from "@/ui/content/IconTile";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { latestRegistrationQuery } from "../dashboard/api";
import { eventsQuery } from "./api";
import { EventCard } from "./EventCard";
import { DASHBOARD_PATH } from "./paths";
import { texts } from "./texts";

/**
 * Each value is compared with the contest_type column, except "all", which eventsQuery takes as no
 * filter. The en and zh fields sit beside it so that a whole entry can be passed to t. A new
 * contest type needs an entry here before users can filter by it.
 */
const CONTEST_TYPE_FILTERS = [
  { value: "all", icon: "🏆", en: "All", zh: "全部" },
  { value: "pageant", icon: "👑", en: "Pageant", zh: "选美" },
  { value: "talent", icon: "🎭", en: "Talent", zh: "才艺" },
  { value: "singing", icon: "🎤", en: "Singing", zh: "歌商" },
  { value: "presidential", icon: "📊", en: "Campaign", zh: "竞选拉票" },
  { value: "general", icon: "🏆", en: "Other", zh: "其它" },
];

export default function PageantListPage() {
  const t = useText();
  // False while the registration is loading, when it fails to load and when there is none, so the
  // link to the dashboard appears only once a registration is known.
  const hasEntered = Boolean(useQuery(latestRegistrationQuery).data);
  // Must start as one of the filter values, or no chip is shown as selected.
  const [type, setType] = useState("all");
  // The query keeps the previous rows as placeholder data, so the list doesn't go blank between
  // two chips. The old type's events stay visible until the new ones arrive.
  const events = useQuery(eventsQuery(type));
  return (
    <Page
      title={t(texts.centre)}
      subtitle={t(texts.tagline)}
      leading={<IconTile icon={Trophy} tone="brand" size="sm" />}
      alwaysBackTo="/home"
      actions={
        hasEntered && (
          <ButtonLink to={DASHBOARD_PATH} size="sm" variant="link">
            {t(texts.myEntry)}
          </ButtonLink>
        )
      }
      bodyClassName="gap-3"
      toolbar={
        <ChipRow>
          {CONTEST_TYPE_FILTERS.map((filter) => (
            <Chip key={filter.value} selected={filter.value === type} onClick={() => setType(filter.value)}>
              {filter.icon} {t(filter)}
            </Chip>
          ))}
        </ChipRow>
      }
    >
      {/* Whoever follows a shared arena vote arrives here. */}
      {type === "all" && (
        <ListGroup>
          <ListRow
            icon={Star}
            tone="warning"
            title="Zumi Arena"
            description={t(texts.arena)}
            to="/home/arena"
          />
        </ListGroup>
      )}
      <QueryView query={events} empty={<EmptyState icon={Trophy} title={t(texts.noEvents)} />}>
        {(rows) => rows.map((event) => <EventCard key={event.id} event={event} />)}
      </QueryView>
    </Page>
  );
}
