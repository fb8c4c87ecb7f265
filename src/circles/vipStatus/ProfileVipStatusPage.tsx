/*
 * Shows the signed-in user's VIP level, a pending fall if there is one, their own running
 * evaluation and the authorizations they have given. One status query, keyed by user id, loads the
 * record, and `Status` chooses its cards from that. The progress card and the authorization list
 * then run queries of their own.
 */
import { useQuery } from "@tanstack/react-query";
import { Crown, Lock } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { PrincipleCard } from "../vip/PrincipleCard";
import { type VipStatus, vipStatusQuery } from "./api";
import { PseudoVipAuthorizationList } from "./PseudoVipAuthorizationList";
import { PseudoVipProgressCard } from "./PseudoVipProgressCard";
import { isPseudo, levelName, PSEUDO_GRANT_LEVEL } from "./pseudoLevels";
import { textRule, texts } from "./texts";

function Status({ userId, level, fall, cap, evaluation, hasProteges }: VipStatus) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  // Undefined for a level without an entry, and that alone brings up the lock notice. For example,
  // "v1" may grant "pseudo_v", while "pseudo_cv" may grant nothing. A user without a grant level
  // who still has protégés gets both the notice and the list, but the list then has no authorize
  // button.
  const grantLevel = PSEUDO_GRANT_LEVEL[level];

  return (
    <>
      <Card variant="accent" className="flex flex-wrap items-center gap-3">
        <IconTile icon={Crown} tone="warning" size="lg" />
        <div className="min-w-28 flex-1">
          <h2 className="font-semibold">{t(texts.currentLevel)}</h2>
          {evaluation && (
            <p className="text-muted text-sm">
              {t(texts.evaluationUntil(formatDate(evaluation.expires_at, "date")))}
            </p>
          )}
        </div>
        <Badge variant={isPseudo(level) ? "outline" : "default"} className="ml-auto px-3.5 py-1 text-body">
          {t(levelName(level))}
        </Badge>
      </Card>
      {fall && (
        <Alert variant="warning">{t(texts.fall(levelName(fall.to), formatDate(fall.at, "date")))}</Alert>
      )}
      {evaluation && <PseudoVipProgressCard authorization={evaluation} />}
      <PrincipleCard title={t(texts.principle)} linkRule={textRule} />
      {!grantLevel && <Alert icon={Lock}>{t(texts.reachV)}</Alert>}
      {/* Whoever fell below V can still call off what would cost them a further level. */}
      {(grantLevel || hasProteges) && <PseudoVipAuthorizationList authorizer={{ userId, cap, grantLevel }} />}
    </>
  );
}

export default function ProfileVipStatusPage() {
  const t = useText(textRule);
  const { user } = useAuth();
  // Without a user id the query gets `skipToken` and stays pending without fetching. The id is
  // part of the key, so the fetch begins once the id is there.
  const status = useQuery(vipStatusQuery(user?.id));

  return (
    <Page title={t(texts.title)} backFallback="/home/vip">
      <QueryView query={status}>{(loaded) => <Status {...loaded} />}</QueryView>
    </Page>
  );
}
