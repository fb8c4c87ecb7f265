/*
 * Shows signed-in users their newest pageant registration: name, number, review status, votes,
 * engagement points and revenue. The page component runs the registration query and hands it to
 * QueryView, which draws either a framed state or the Dashboard. Dashboard receives a registration
 * that is already loaded, so it has no loading or null branch of its own. It turns the event's raw
 * theme_config into a theme, which supplies the wording of the title and the prefix before the
 * contestant number.
 */
import { useQuery } from "@tanstack/react-query";
import { BookOpen, Heart, MessageCircleQuestion, Sparkles, Trophy, Wallet } from "lucide-react";
import { grouped } from "@/arena/season/figures";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { useQuonPrice } from "@/wallet/balance/useQuonPrice";
import { StatTile } from "../contestant/StatTile";
import type { StatusLabel } from "../events/EventCard";
import { CENTRE_PATH, contestantPath } from "../events/paths";
import { texts as eventTexts } from "../events/texts";
import { usePageantTheme } from "../theme/theme";
import { latestRegistrationQuery, type Registration } from "./api";
import { texts } from "./texts";

/**
 * Stands in for a status that has no entry in REVIEWED, so a status value new to the backend also
 * reads as pending until it gets a label there.
 */
const PENDING: StatusLabel = { en: "Pending review", zh: "审核中", variant: "warning" };

/**
 * Keys are the status strings stored on the contestant row. The type admits any string as a key,
 * so a misspelt key compiles and its status silently falls back to PENDING.
 */
const REVIEWED: Record<string, StatusLabel> = {
  approved: { en: "Approved", zh: "已通过", variant: "success" },
  active: { en: "Active", zh: "参赛中", variant: "accent" },
  eliminated: { en: "Eliminated", zh: "已淘汰", variant: "secondary" },
  withdrew: { en: "Withdrew", zh: "已退赛", variant: "secondary" },
};

/**
 * Draws its own Page, because the frame that the page component gives to QueryView is for the
 * states in which there is no registration to show.
 */
function Dashboard({ registration }: { registration: Registration }) {
  const t = useText();
  const { event, contestant_number: number, total_engagement_points: points, revenueQuon } = registration;
  // Revenue arrives in quon, while its tile is labelled in RMB. It therefore passes through inYuan
  // before it is formatted; formatting revenueQuon directly would put a quon figure under an RMB
  // label.
  const quonPrice = useQuonPrice();
  const theme = usePageantTheme(event.theme_config);
  // A status of "active" gives the accent badge "Active"; one that is not in the table gives the
  // warning badge "Pending review".
  const status = REVIEWED[registration.status] ?? PENDING;

  return (
    <Page title={t(texts.title(theme))} alwaysBackTo="/home" bodyClassName="gap-3">
      <Card variant="accent" className="flex items-center gap-3">
        <div className="wrap-anywhere min-w-0 flex-1">
          <p className="text-muted text-sm">{event.name}</p>
          <h2 className="text-title">
            {registration.display_name} · {theme.term_number_prefix}
            {number}
          </h2>
        </div>
        <Badge variant={status.variant}>{t(status)}</Badge>
      </Card>
      <div className="grid grid-cols-3 gap-2">
        <StatTile compact icon={Sparkles} label="Engagement" value={grouped(points)} />
        <StatTile compact icon={Heart} label={t(texts.votes)} value={grouped(registration.total_votes)} />
        <StatTile
          compact
          icon={Wallet}
          label={t(texts.revenue)}
          value={formatQuon(quonPrice.inYuan(revenueQuon))}
        />
      </div>
      <ListGroup>
        <ListRow icon={MessageCircleQuestion} title={t(texts.questions)} description={t(texts.noQuestions)} />
        <ListRow icon={BookOpen} title={t(texts.knowledge)} description={t(texts.knowledgeHint)} />
      </ListGroup>
      <ButtonLink variant="link" className="self-center" to={contestantPath(event.slug, number)}>
        {t(texts.publicPage)}
      </ButtonLink>
    </Page>
  );
}

export default function PageantContestantDashboardPage() {
  const t = useText();
  // The way out of the empty state: a user without a registration is sent to the list of contests
  // to find one.
  const browse = <ButtonLink to={CENTRE_PATH}>{t(eventTexts.browse)}</ButtonLink>;
  return (
    <QueryView
      query={useQuery(latestRegistrationQuery)}
      empty={<EmptyPast icon={Trophy} title={t(texts.notRegistered)} action={browse} />}
      frame={(state) => (
        <Page title={t(eventTexts.centre)} alwaysBackTo="/home">
          {state}
        </Page>
      )}
    >
      {(registration) => <Dashboard registration={registration} />}
    </QueryView>
  );
}
