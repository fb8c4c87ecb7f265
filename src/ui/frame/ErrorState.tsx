/*
 * Shows a failure as an alert, in the kit's words unless the caller gives a title. The retry
 * button appears only with `onRetry`, which is called without the click event, so a handler with
 * optional parameters doesn't receive it by mistake.
 */
import { RotateCw, TriangleAlert } from "lucide-react";
import type { ReactNode } from "react";
import { Button } from "../actions/Button";
import { useKitTexts } from "../KitTextsContext";
import { StateMessage } from "./StateMessage";

interface ErrorStateProps {
  title?: ReactNode;
  description?: ReactNode;
  onRetry?: () => void;
  className?: string;
}

export function ErrorState({ title, onRetry, ...props }: ErrorStateProps) {
  const texts = useKitTexts();
  return (
    <StateMessage
      role="alert"
      icon={TriangleAlert}
      tone="danger"
      title={title ?? texts.somethingWentWrong}
      action={
        onRetry && (
          <Button variant="secondary" icon={RotateCw} onClick={() => onRetry()}>
            {texts.retry}
          </Button>
        )
      }
      {...props}
    />
  );
}
