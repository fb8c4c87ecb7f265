import { clsx } from "clsx";
import { ArrowLeft, BellOff } from "lucide-react";
import type { ReactNode } from "react";
import { MyAIAvatar } from "@/core/avatar/MyAIAvatar";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { IconButton } from "@/ui/actions/IconButton";
import { useKitTexts } from "@/ui/KitTextsContext";
import { GroupAvatar } from "../../list/rows/GroupAvatar";

interface ChatHeadingProps {
  type: "myAI" | "group" | "direct";
  title: string;
  pictureUrl: string | null | undefined;
  /** The second line: My AI's number, or how many belong to a group. */
  note?: ReactNode;
  muted?: boolean;
  onBack: () => void;
  onTitleClick?: () => void;
  /** The buttons at the end. */
  children?: ReactNode;
}

function ChatPicture({ type, title, pictureUrl }: ChatHeadingProps) {
  if (type === "myAI") return <MyAIAvatar />;
  if (type === "group" && !pictureUrl) return <GroupAvatar className="size-10" />;
  return <UserAvatar src={pictureUrl} name={title} />;
}

/** The header of a chat, which the list's row can fill before the chat itself is read. */
export function ChatHeading(props: ChatHeadingProps) {
  const { type, title, note, muted, onBack, onTitleClick, children } = props;
  const kitTexts = useKitTexts();
  return (
    <header className="flex min-h-14 shrink-0 flex-wrap content-center items-center justify-end border-b px-1 in-data-frame-has-back:min-h-16 in-data-frame-has-back:px-3! sm:gap-1 md:px-2">
      <IconButton
        label={kitTexts.back}
        icon={ArrowLeft}
        className="in-data-frame-has-back:hidden text-fg"
        onClick={onBack}
      />
      {/* With large text, the buttons move below the name before they leave it no room. */}
      <div className="min-w-30 flex-1">
        <div className="relative flex w-fit max-w-full items-center gap-2.5 py-1.5 pr-1">
          <ChatPicture {...props} />
          <div className="min-w-0">
            <h1 className="flex items-center gap-1.5 text-title">
              {/* Its cover makes the avatar and the second line part of the button. */}
              <button
                type="button"
                disabled={!onTitleClick}
                onClick={onTitleClick}
                className="truncate after:absolute after:inset-0"
              >
                {title}
              </button>
              {muted && <BellOff aria-hidden className="size-3.5 shrink-0 text-subtle" />}
            </h1>
            {note && (
              <p
                className={clsx(
                  "truncate text-muted",
                  type === "myAI" ? "font-mono text-2xs tracking-tighter" : "text-xs",
                )}
              >
                {/* On a narrow phone there is room for the number alone. */}
                {type === "myAI" && <span className="max-[24rem]:sr-only">Zumi: </span>}
                {note}
              </p>
            )}
          </div>
        </div>
      </div>
      {children}
    </header>
  );
}
