import { ArrowUpRight } from "lucide-react";
import { useEffect } from "react";
import { useNavigate } from "react-router";
import { claimArrival } from "@/core/intents/arrivals";
import { IntentCard } from "@/core/intents/IntentCard";
import { firstText, type IntentResult, targetRouteOf } from "@/core/intents/intentResult";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { texts } from "./texts";

export function JumpCard({ result }: { result: IntentResult }) {
  const t = useText();
  const navigate = useNavigate();
  const route = targetRouteOf(result);

  useEffect(() => {
    if (route && result.intent === "enterprise.arena.admin.request" && claimArrival(result)) navigate(route);
  }, [result, route, navigate]);

  return (
    <IntentCard>
      <p>{firstText(result.result, "name_cn") ?? t(texts.needsPage)}</p>
      {route && (
        <ButtonLink to={route} variant="soft" icon={ArrowUpRight} block>
          {t(texts.openPage)}
        </ButtonLink>
      )}
    </IntentCard>
  );
}
