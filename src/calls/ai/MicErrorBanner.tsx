/*
 * Shows a microphone or recognition error with a button to try again, adding a title when the
 * microphone is off and a tip when the page runs in a frame.
 */
import { MicOff } from "lucide-react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert, AlertDescription, AlertTitle } from "@/ui/content/Alert";
import { texts } from "./texts";

interface MicErrorBannerProps {
  error: string;
  /** While it is on, the fault is the recognition service's. */
  micOn: boolean;
  onRetry: () => void;
}

export function MicErrorBanner({ error, micOn, onRetry }: MicErrorBannerProps) {
  const t = useText();
  // Comparing the two window references is allowed even when the outer page has another origin;
  // reading most of its properties is not.
  const insideFrame = window.self !== window.top;
  return (
    <Alert
      variant="destructive"
      icon={MicOff}
      className="animate-rise"
      action={
        <Button variant="danger" size="sm" onClick={onRetry}>
          {t(texts.retry)}
        </Button>
      }
    >
      {!micOn && <AlertTitle>{t(texts.cannotHear)}</AlertTitle>}
      <AlertDescription>{error}</AlertDescription>
      {insideFrame && <AlertDescription>{t(texts.frameTip)}</AlertDescription>}
    </Alert>
  );
}
