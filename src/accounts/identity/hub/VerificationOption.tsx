/*
 * Draws one choice of the first verification step as a clickable card with an emoji, a label, a
 * line of detail and a chevron. Its look follows from the props alone: highlighted colours both
 * the card and its label, and done adds the check mark.
 */
import { ChevronRight } from "lucide-react";
import { Badge } from "@/ui/content/Badge";
import { CardButton } from "@/ui/content/Card";
import { EmojiTile } from "../../frame/EmojiTile";
import { StatusBadge } from "./StatusBadge";

interface VerificationOptionProps {
  emoji: string;
  title: string;
  badge: string;
  /**
   * For a verified phone the hub passes the number here in place of the explanation.
   */
  line: string;
  done: boolean;
  highlighted?: boolean;
  onClick: () => void;
}

/** One of the two ways to pass the first step. */
export function VerificationOption({
  emoji,
  title,
  badge,
  line,
  done,
  highlighted,
  onClick,
}: VerificationOptionProps) {
  return (
    <CardButton
      variant={highlighted ? "accent" : "default"}
      className="flex items-center gap-3"
      onClick={onClick}
    >
      <EmojiTile>{emoji}</EmojiTile>
      <span className="min-w-0 flex-1">
        <span className="flex flex-wrap items-center gap-x-2 gap-y-1 font-medium">
          {title}
          <Badge variant={highlighted ? "accent" : "secondary"}>{badge}</Badge>
          {done && <StatusBadge status="done" />}
        </span>
        <span className="mt-1 block text-muted text-xs">{line}</span>
      </span>
      <ChevronRight aria-hidden className="size-4 shrink-0 text-subtle" />
    </CardButton>
  );
}
