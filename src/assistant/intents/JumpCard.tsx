import { ArrowUpRight } from "lucide-react";
import { useEffect } from "react";
import { useNavigate } from "react-router";
import { ButtonLink } from "@/ui/ButtonLink";
import { claimArrival } from "./arrivals";
import { IntentCard } from "./IntentCard";
import { firstText, type IntentResult, targetRouteOf } from "./intentResult";

export function JumpCard({ result }: { result: IntentResult }) {
  const navigate = useNavigate();
  const route = targetRouteOf(result);

  useEffect(() => {
    if (route && result.intent === "enterprise.arena.admin.request" && claimArrival(result)) navigate(route);
  }, [result, route, navigate]);

  return (
    <IntentCard>
      <p>{firstText(result.result, "name_cn") ?? "需要打开页面完成此操作"}</p>
      {route && (
        <ButtonLink to={route} variant="soft" icon={ArrowUpRight} block>
          打开页面
        </ButtonLink>
      )}
    </IntentCard>
  );
}
