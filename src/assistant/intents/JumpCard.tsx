/*
 * Shows a result that points to a page, with a link when a route can be found. One intent
 * navigates by itself on arrival; the others wait for a tap.
 */
import { ArrowUpRight } from "lucide-react";
import { useEffect } from "react";
import { personKeyOf, useFollowPath } from "@/core/identity/useFollowPath";
import { claimArrival } from "@/core/intents/arrivals";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { firstText, targetRouteOf } from "@/core/intents/intentResult";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { useNavigate } from "@/ui/frame/useNavigate";
import { texts } from "./texts";

export function JumpCard({ result, writtenAt }: IntentCardProps) {
  const t = useText();
  const navigate = useNavigate();
  const follow = useFollowPath();
  const route = targetRouteOf(result);

  useEffect(() => {
    // The claim stands last, so that it is made only for a result that is about to navigate.
    if (route && result.intent === "enterprise.arena.admin.request" && claimArrival(result)) navigate(route);
  }, [result, route, navigate]);

  return (
    <IntentCard>
      <p>{firstText(result.result, "name_cn") ?? t(texts.needsPage)}</p>
      {route && (
        <ButtonLink
          to={route}
          variant="soft"
          icon={ArrowUpRight}
          block
          onClick={(event) => {
            // Without a writing time or a person key the link works as usual. Otherwise its own
            // navigation is cancelled, or it would run beside `follow`.
            if (!writtenAt || !personKeyOf(route)) return;
            event.preventDefault();
            void follow(route, writtenAt);
          }}
        >
          {t(texts.openPage)}
        </ButtonLink>
      )}
    </IntentCard>
  );
}
