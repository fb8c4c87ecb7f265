/*
 * Sums up the limits under which the user's AI may spend. The section shows a placeholder while
 * loading, the terms once there is an authorization, and a short note when there is none. Its
 * labels are shared with the authorization dialog, so both name the limits alike.
 */
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { Section } from "@/ui/frame/Section";
import { Skeleton } from "@/ui/frame/Skeleton";
import type { ActiveAIAuthorization } from "@/wallet/trust/useAIAuthorization";
import { EVERY_APP, RISK_LEVELS } from "../authorization/grantForm";
import { AUTHORIZATION_DIALOG_TEXTS as grantTexts, RISK_LEVEL_TEXTS } from "../authorization/texts";
import type { MyAIReadiness } from "../readiness/useMyAIReadiness";
import { textRule, texts } from "./texts";

/**
 * The note that there is none waits until loading has ended, so it does not flash up before the
 * answer is known.
 */
export function AuthorizationSummary({ auth, isLoading }: Pick<MyAIReadiness["auth"], "auth" | "isLoading">) {
  const t = useText(textRule);
  return (
    <Section title={t(texts.summary)}>
      <Card className="grid grow items-center">
        {isLoading && <Skeleton className="h-13 rounded-control" />}
        {auth && <Terms grant={auth} />}
        {!isLoading && !auth && <p className="py-4 text-center text-muted text-sm">{t(texts.none)}</p>}
      </Card>
    </Section>
  );
}

function Terms({ grant }: { grant: ActiveAIAuthorization }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  // Looks the stored level up among the known ones, so that it can index the label table. An
  // unknown level leaves the value blank.
  const riskLevel = RISK_LEVELS.find((level) => level === grant.risk_level);
  // EVERY_APP outranks other apps in the list. Otherwise "a" and "b" read "a, b", and an empty
  // list shows a dash. A grant without an expiry date reads as indefinite.
  return (
    <DetailList>
      <Detail label={t(grantTexts.perCall)}>{grant.per_call_cap_quon} Quon</Detail>
      <Detail label={t(grantTexts.daily)}>{grant.daily_cap_quon} Quon</Detail>
      <Detail label={t(grantTexts.monthly)}>{grant.monthly_cap_quon} Quon</Detail>
      <Detail label={t(grantTexts.riskHeader)}>{riskLevel && t(RISK_LEVEL_TEXTS[riskLevel].label)}</Detail>
      <Detail label={t(grantTexts.appsHeader)}>
        {grant.scope_apps.includes(EVERY_APP) ? EVERY_APP : grant.scope_apps.join(", ") || "—"}
      </Detail>
      <Detail label={t(texts.expires)}>
        {grant.expires_at ? formatDate(grant.expires_at, "date") : t(texts.indefinite)}
      </Detail>
    </DetailList>
  );
}
