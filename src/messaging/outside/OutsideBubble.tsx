import { clsx } from "clsx";
import { Check, LoaderCircle } from "lucide-react";
import { formatDate } from "@/core/format/dates";
import { useText } from "@/core/language/useText";
import { brandColours } from "./PlatformMark";
import type { OutsidePlatform } from "./platforms";
import { texts } from "./texts";

interface OutsideBubbleProps {
  platform: OutsidePlatform;
  kind: "in" | "out";
  text: string;
  /** Left out when it is not a valid time. */
  at: string | number | undefined;
  /** Whether the platform has yet to accept it. */
  pending?: boolean;
}

/** A contact's message on the left, or the user's answer on the right in the platform's colour. */
export function OutsideBubble({ platform, kind, text, at, pending }: OutsideBubbleProps) {
  const t = useText();
  const mine = kind === "out";
  const StateIcon = pending ? LoaderCircle : Check;
  const time = formatDate(at ?? "", "mediumDateTime");

  return (
    <div className={clsx("flex flex-col gap-1", mine ? "items-end" : "items-start")}>
      <p
        style={mine ? brandColours(platform) : undefined}
        className={clsx(
          "wrap-anywhere max-w-[85%] whitespace-pre-wrap rounded-card px-3.5 py-2",
          mine ? "rounded-tr-md" : "rounded-tl-md bg-fill-strong",
        )}
      >
        {text}
      </p>
      <p className="flex items-center gap-1 px-1 text-2xs text-subtle tabular-nums">
        {mine && (
          <StateIcon aria-hidden className={clsx("size-3", pending ? "animate-spin" : "text-success")} />
        )}
        {[mine && !pending && t(texts.sent), time].filter(Boolean).join(" · ")}
      </p>
    </div>
  );
}
