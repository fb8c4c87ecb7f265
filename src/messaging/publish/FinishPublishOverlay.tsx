/*
 * Floats a button over the messages pages while a publish flow is stored, and leads from there
 * through the choice of targets to a receipt. The steps run from idle to target to receipt, and
 * the chosen targets are handed on in the state. Going back, or a step that fails to load, returns
 * to idle.
 */
import { Send } from "lucide-react";
import { lazy, useState } from "react";
import { useLocation } from "react-router";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { Button } from "@/ui/actions/Button";
import { readPublishFlow } from "./publishFlow";
import { PUBLISH_TARGETS, type PublishTarget } from "./publishTargets";
import { texts } from "./texts";

const PublishReceiptCard = lazy(() => import("./PublishReceiptCard"));
const PublishTargetPicker = lazy(() => import("./PublishTargetPicker"));

/**
 * The receipt exists in its own phase alone, so the card cannot be shown without one.
 */
type OverlayState = { phase: "idle" | "target" } | { phase: "receipt"; receipt: PublishTarget[] };

/** The closing step of making something with My AI. It sends nothing: the receipt only repeats the choices. */
export function FinishPublishOverlay() {
  const { pathname } = useLocation();
  // The key starts the steps afresh on each path, which also reads the stored flow again.
  return pathname.startsWith("/home/messages") ? <FinishSteps key={pathname} /> : null;
}

function FinishSteps() {
  const t = useText();
  // The function is passed, not called, so storage is read on mount and not on each render.
  const [flow] = useState(readPublishFlow);
  const [state, setState] = useState<OverlayState>({ phase: "idle" });
  // A video is published from its own task.
  if (!flow || flow.type === "video") return null;

  return (
    <>
      <div
        data-panel
        className="pointer-events-none fixed inset-x-4 bottom-20 z-sticky flex justify-center pb-safe"
      >
        <Button
          variant="brand"
          icon={Send}
          className="pointer-events-auto max-w-full"
          onClick={() => setState({ phase: "target" })}
        >
          <span className="truncate">{t(texts.finishAndPublish(flow.type))}</span>
        </Button>
      </div>
      <OnDemand onFail={() => setState({ phase: "idle" })}>
        {state.phase === "target" && (
          <PublishTargetPicker
            targets={PUBLISH_TARGETS}
            onBack={() => setState({ phase: "idle" })}
            onNext={(receipt) => setState({ phase: "receipt", receipt })}
          />
        )}
        {state.phase === "receipt" && <PublishReceiptCard receipt={state.receipt} />}
      </OnDemand>
    </>
  );
}
