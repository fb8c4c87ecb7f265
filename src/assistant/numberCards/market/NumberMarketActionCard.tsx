/*
 * Chooses the card for a number market request by the handler name in the assistant's result, and
 * shows a plain text answer if the name is missing or unknown. The cards share the same parameters
 * and result callback; searching and buying also get a way to put a follow-up request to the
 * assistant.
 */
import { type IntentCardProps, IntentText } from "@/core/intents/IntentCard";
import { paramsOf } from "@/core/intents/intentResult";
import { pickText } from "@/core/language/text";
import { MarketSearchCard } from "../search/MarketSearchCard";
import { textRule, texts } from "../texts";
import { BuyListedNumberCard } from "./BuyListedNumberCard";
import { FirstHandNumberCard } from "./FirstHandNumberCard";
import { ListNumberCard } from "./ListNumberCard";
import { NumberPurchaseRequestCard } from "./NumberPurchaseRequestCard";
import { UnlistNumberCard } from "./UnlistNumberCard";

export default function NumberMarketActionCard({ result, onResult, onUserText }: IntentCardProps) {
  const card = { params: paramsOf(result), onResult };
  // Follow-up requests go out as the user's own text where the host supports that. Without
  // onUserText they go through onResult, so the search still has a working callback.
  const onAsk = onUserText ?? onResult;
  switch (result.result?.handler) {
    case "assets.number.list_for_sale":
      return <ListNumberCard {...card} />;
    case "assets.number.unlist":
      return <UnlistNumberCard {...card} />;
    case "assets.number.search_market":
      return <MarketSearchCard params={card.params} onAsk={onAsk} />;
    case "assets.number.buy":
      return <BuyListedNumberCard {...card} onAsk={onAsk} />;
    case "assets.number.first_hand_generate":
      return <FirstHandNumberCard {...card} />;
    case "assets.number.purchase_request":
      return <NumberPurchaseRequestCard {...card} />;
    default:
      return <IntentText>{pickText(texts.unknownMarketRequest, textRule)}</IntentText>;
  }
}
