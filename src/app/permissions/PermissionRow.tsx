/*
 * Draws one permission as a button over the full width, with its state at the end. The row keeps
 * no state: the caller passes in the last answer, or "busy" while a request runs, and `Status`
 * turns that into a spinner, an icon or the prompt.
 */
import { CircleCheck, CircleX, type LucideIcon } from "lucide-react";
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import type { PermissionState } from "@/platform/permissions";
import { IconTile } from "@/ui/content/IconTile";
import { Spinner } from "@/ui/frame/Spinner";
import type { Tone } from "@/ui/tone";
import { texts } from "./texts";

interface StatusProps {
  /**
   * `undefined` means no answer yet; "busy" is added by the caller and isn't an outcome of asking.
   */
  state: PermissionState | "busy" | undefined;
  /** Shown until there is an answer. */
  prompt: string;
}

interface PermissionRowProps extends StatusProps {
  icon: LucideIcon;
  tone?: Tone;
  title: ReactNode;
  description: string;
  disabled: boolean;
  onClick: () => void;
}

/**
 * `button` collects the props not named here, `disabled` and `onClick`, and goes straight onto the
 * element; a new prop must be named or it ends up there as well.
 */
export function PermissionRow({
  icon,
  tone,
  title,
  description,
  state,
  prompt,
  ...button
}: PermissionRowProps) {
  return (
    <button
      type="button"
      className="flex w-full items-center gap-3 px-4 py-3 text-left -outline-offset-2 transition enabled:hover:bg-fill"
      {...button}
    >
      <IconTile icon={icon} tone={tone} />
      <span className="min-w-0 flex-1">
        <span className="flex flex-wrap items-center gap-x-2 font-medium">{title}</span>
        <span className="block text-muted text-xs">{description}</span>
      </span>
      <Status state={state} prompt={prompt} />
    </button>
  );
}

function Status({ state, prompt }: StatusProps) {
  const t = useText();
  switch (state) {
    case "busy":
      return <Spinner />;
    case "granted":
      // The icon has no text beside it, so its label is what a screen reader announces.
      return <CircleCheck role="img" aria-label={t(texts.granted)} className="shrink-0 text-success" />;
    case "denied":
      return <CircleX role="img" aria-label={t(texts.denied)} className="shrink-0 text-danger" />;
    default:
      return <span className="font-semibold text-accent text-sm">{prompt}</span>;
  }
}
