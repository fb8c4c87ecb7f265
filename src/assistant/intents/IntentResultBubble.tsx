/*
 * Picks the card for a result by its `result_type` and puts the wishes it left out underneath. The
 * choice runs in a fixed order: types that need a chat are diverted when there is none, then the
 * lazily loaded cards are looked up, and the switch handles the rest. A type that none of these
 * know ends as a plain line of text.
 */
import { CircleAlert } from "lucide-react";
import { type ComponentType, lazy } from "react";
import { type IntentCardProps, IntentText } from "@/core/intents/IntentCard";
import { firstText } from "@/core/intents/intentResult";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { RetryCardBubble } from "@/publishing/express/RetryCardBubble";
import { SuccessCardBubble } from "@/publishing/express/SuccessCardBubble";
import { useOptionalTaskMode } from "@/studio/tasks/TaskModeProvider";
import { Spinner } from "@/ui/frame/Spinner";
import { DocumentBubble } from "../documents/DocumentBubble";
import { StepUpPrompt } from "./admin/StepUpPrompt";
import { ThreeStepConfirmCard } from "./admin/ThreeStepConfirmCard";
import { ContinueInChat } from "./ContinueInChat";
import { IntentOptionsBubble } from "./IntentOptionsBubble";
import { InlineCompletion } from "./inline/InlineCompletion";
import { JumpCard } from "./JumpCard";
import { LeftOutWishes } from "./LeftOutWishes";
import { texts } from "./texts";

/** The cards that are fetched only when a chat holds one, by result type. */
const LAZY_CARDS = new Map<string | undefined, ComponentType<IntentCardProps>>([
  ["asset_action", lazy(() => import("../numberCards/assets/AssetActionCard"))],
  ["number_market_action", lazy(() => import("../numberCards/market/NumberMarketActionCard"))],
  ["task_action", lazy(() => import("@/studio/bubbles/TaskActionBubble"))],
  ["task_confirmation", lazy(() => import("@/studio/bubbles/TaskConfirmationBubble"))],
  ["task_card", lazy(() => import("@/studio/bubbles/TaskCardBubble"))],
  ["media_action", lazy(() => import("@/studio/bubbles/MediaActionBubble"))],
  ["live_broadcast", lazy(() => import("@/studio/bubbles/LiveBroadcastBubble"))],
]);

/** A task is a chat's, and a feeling is told to one step by step. */
const ONLY_IN_CHAT = ["task_action", "task_confirmation", "task_card", "intent_options"];

/** A result's card and, under it, the wishes of the same text that it leaves for later. */
export function IntentResultBubble(props: IntentCardProps) {
  return (
    <>
      <ResultCard {...props} />
      <LeftOutWishes {...props} />
    </>
  );
}

/** Draws a result by its type. A new type is one entry or case here, with a card that takes `IntentCardProps`. */
function ResultCard(props: IntentCardProps) {
  const t = useText();
  const { result_type, result: fields } = props.result;
  // The absence of a task mode is what counts as being outside a chat.
  const isInChat = useOptionalTaskMode() !== null;
  // Has to come before the lookup below: `task_action`, for one, is in both lists, and its lazy
  // card would otherwise be drawn outside a chat. A missing type becomes "", which is not in the
  // list, and goes on to the default case.
  if (!isInChat && ONLY_IN_CHAT.includes(result_type ?? "")) return <ContinueInChat result={props.result} />;

  // The lazy components are made once, when the module loads. Made during a render, each would be
  // a new component type, and React would remount the card and drop its state.
  const LazyCard = LAZY_CARDS.get(result_type);
  if (LazyCard)
    return (
      <OnDemand
        fallback={
          <IntentText>
            <Spinner size="sm" />
          </IntentText>
        }
      >
        <LazyCard {...props} />
      </OnDemand>
    );
  switch (result_type) {
    case "inline_complete":
      return <InlineCompletion result={props.result} />;
    case "intent_options":
      // Reached only inside a chat, because the check above sends this type to `ContinueInChat`
      // elsewhere. The bubble takes the inner fields, not the whole result.
      return <IntentOptionsBubble result={fields} onUserText={props.onUserText} />;
    case "jump_to_ui":
      return <JumpCard {...props} />;
    case "system_modal":
      return <StepUpPrompt {...props} />;
    case "three_step_confirm":
      return <ThreeStepConfirmCard {...props} />;
    case "document_generate":
      // Both props are undefined when the result carries no fields.
      return <DocumentBubble spec={fields?.spec} file={fields?.file} />;
    case "success_card":
      return <SuccessCardBubble payload={props.result} />;
    case "retry_card":
      return <RetryCardBubble payload={props.result} conversationId={props.conversationId} />;
    case "task_completed":
      return <IntentText>{firstText(fields, "message", "text") ?? t(texts.completed)}</IntentText>;
    case "inline_error":
      return (
        <IntentText>
          <CircleAlert aria-hidden className="mr-1.5 inline size-4 align-[-0.15em] text-danger" />
          {firstText(fields, "message", "error") ?? t(texts.failed)}
        </IntentText>
      );
    // Also takes a result without a type, so that the user sees some reply whatever arrives.
    default:
      return <IntentText>{t(texts.received)}</IntentText>;
  }
}
