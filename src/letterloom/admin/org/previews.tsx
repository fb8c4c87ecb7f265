/*
 * Draws the four tab bodies of the organisation console from fixed texts; nothing here loads data.
 * Each preview starts with a `PreviewCard` that takes its heading from the matching text object,
 * and adds sample rows, tiles or a plan card. Tiles and metrics pair an icon with a text at module
 * level and are translated only when they render.
 */
import {
  AtSign,
  BellRing,
  Clock,
  FileText,
  Inbox,
  Mails,
  Repeat,
  TrendingUp,
  UsersRound,
} from "lucide-react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card, CardTitle } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { ListRow } from "@/ui/content/ListRow";
import { FeatureList } from "../../FeatureList";
import { ComingSoonChip, PreviewCard } from "./PreviewCard";
import { mailboxTexts, planTexts, routingTexts, statsTexts, textRule } from "./texts";

/**
 * The rows are the sample addresses from the texts, each marked as pending, with the address as
 * key. The button leads nowhere yet: it only shows a toast saying that the KYC flow is coming.
 */
export function OrgMailboxPreview() {
  const t = useText(textRule);
  return (
    <>
      <PreviewCard heading={mailboxTexts}>
        {mailboxTexts.samples.map(({ address, purpose }) => (
          <ListRow
            key={address}
            icon={AtSign}
            title={<span className="font-mono text-xs">{address}</span>}
            description={t(purpose)}
            value={<Badge variant="secondary">{t(mailboxTexts.pending)}</Badge>}
          />
        ))}
      </PreviewCard>
      <Card className="flex flex-col items-center gap-3 border-dashed">
        <p className="text-muted text-sm">{t(mailboxTexts.afterKyc)}</p>
        <Button variant="outline" onClick={() => toast.info(t(mailboxTexts.kycSoon))}>
          {t(mailboxTexts.goToKyc)}
        </Button>
      </Card>
    </>
  );
}

/**
 * Spreading a text entry adds its `title` and `text` beside the icon, so each entry needs exactly
 * those two names for the tiles to be filled.
 */
const ROUTING_TILES = [
  { icon: Repeat, ...routingTexts.rotation },
  { icon: BellRing, ...routingTexts.reping },
  { icon: TrendingUp, ...routingTexts.escalation },
  { icon: FileText, ...routingTexts.templates },
];

/**
 * The frame has no children here, because the tiles form a grid of their own below it. `title.en`
 * is the key in either language, so switching the language keeps the same cards mounted.
 */
export function OrgRoutingPreview() {
  const t = useText(textRule);
  return (
    <>
      <PreviewCard heading={routingTexts} />
      <div className="grid grid-cols-2 gap-3">
        {ROUTING_TILES.map(({ icon, title, text }) => (
          <Card key={title.en}>
            <IconTile icon={icon} size="sm" />
            <p className="mt-3 font-medium">{t(title)}</p>
            <p className="text-muted text-xs">{t(text)}</p>
          </Card>
        ))}
      </div>
    </>
  );
}

/**
 * Labels only: a metric has no value field, and the order here is the order in the grid.
 */
const METRICS = [
  { icon: Mails, label: statsTexts.total },
  { icon: Clock, label: statsTexts.response },
  { icon: Inbox, label: statsTexts.backlog },
  { icon: UsersRound, label: statsTexts.members },
];

/**
 * Each card shows a dash and an "N/A" badge in place of a number, so that the placeholder can't be
 * read as a real zero.
 */
export function OrgStatsPreview() {
  const t = useText(textRule);
  return (
    <>
      <PreviewCard heading={statsTexts} />
      <div className="grid grid-cols-2 gap-3">
        {METRICS.map(({ icon, label }) => (
          <Card key={label.en}>
            <div className="flex items-start justify-between">
              <IconTile icon={icon} size="sm" />
              <Badge variant="secondary">{t(statsTexts.notAvailable)}</Badge>
            </div>
            <p className="mt-2 text-headline">—</p>
            <p className="text-muted text-sm">{t(label)}</p>
          </Card>
        ))}
      </div>
    </>
  );
}

/**
 * The plan's name and the "$99" are written into the markup and don't come from the platform's
 * price settings, so a change there doesn't reach this card. The features are translated before
 * they go to `FeatureList`, which takes plain strings. The button is always disabled.
 */
export function OrgPlanPreview() {
  const t = useText(textRule);
  return (
    <>
      <PreviewCard heading={planTexts} />
      <Card variant="accent" className="flex flex-col gap-3">
        <div className="flex items-center gap-2">
          <CardTitle>Eternal</CardTitle>
          <Badge variant="accent" className="mr-auto">
            {t(planTexts.enterprise)}
          </Badge>
          <ComingSoonChip />
        </div>
        <p className="text-muted">
          <span className="text-display text-fg">$99</span> {t(planTexts.perMonth)}
        </p>
        <FeatureList lines={planTexts.features.map(t)} />
        <Button disabled>{t(planTexts.subscribe)}</Button>
      </Card>
    </>
  );
}
