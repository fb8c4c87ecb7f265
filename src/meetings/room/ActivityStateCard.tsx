import { ArrowLeft, type LucideIcon } from "lucide-react";
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { IconTile } from "@/ui/content/IconTile";
import { Spinner } from "@/ui/frame/Spinner";
import type { Tone } from "@/ui/tone";
import { RoomFrame } from "./RoomFrame";
import { textRule, texts } from "./texts";

interface ActivityStateCardProps {
  /** Without one, a spinner. */
  icon?: LucideIcon;
  tone?: Tone;
  /** Left out while the room is read. */
  title?: string;
  body?: string;
  onLeave?: () => void;
  /** What can be done about it. */
  children?: ReactNode;
}

/** A room's screen while there is no picture to show. */
export function ActivityStateCard({
  icon,
  tone = "accent",
  title,
  body,
  onLeave,
  children,
}: ActivityStateCardProps) {
  const t = useText(textRule);
  return (
    <RoomFrame className="overflow-y-auto bg-aurora">
      <div className="h-14 shrink-0 p-1.5">
        {onLeave && (
          <IconButton label={t(texts.back)} icon={ArrowLeft} className="text-fg" onClick={onLeave} />
        )}
      </div>
      <div className="m-auto flex w-full max-w-sm animate-fade-in flex-col items-center px-6 pb-20 text-center">
        {icon ? <IconTile icon={icon} tone={tone} size="lg" /> : <Spinner />}
        {title && <h1 className="wrap-anywhere mt-5 text-headline">{title}</h1>}
        {body && <p className="wrap-anywhere mt-2 whitespace-pre-line text-muted">{body}</p>}
        {children && <div className="mt-7 flex w-full flex-col gap-2">{children}</div>}
      </div>
    </RoomFrame>
  );
}
