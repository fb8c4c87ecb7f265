/*
 * Picks the form for an asset request by the handler name in the assistant's result, and gives
 * that form the request's parameters and the callback for its outcome.
 */
import { type IntentCardProps, IntentText } from "@/core/intents/IntentCard";
import { firstText, paramsOf } from "@/core/intents/intentResult";
import { useText } from "@/core/language/useText";
import { assetTexts, textRule } from "../texts";
import { InheritanceSetupCard } from "./InheritanceSetupCard";
import { LoanApplyCard } from "./LoanApplyCard";
import { SubGrantCreateCard } from "./SubGrantCreateCard";

export default function AssetActionCard({ result, onResult }: IntentCardProps) {
  const t = useText(textRule);
  const handler = firstText(result.result, "handler");
  const card = { params: paramsOf(result), onResult };
  switch (handler) {
    case "assets.inheritance.setup":
      return <InheritanceSetupCard {...card} />;
    case "assets.loan.apply":
      return <LoanApplyCard {...card} />;
    case "assets.subgrant.create":
      return <SubGrantCreateCard {...card} />;
    // A handler without a case here gets a plain text answer that includes the handler's name, so
    // a new kind of asset request needs its own case above.
    default:
      return <IntentText>{t(assetTexts.unknown(handler))}</IntentText>;
  }
}
