/*
 * Draws the one-line form of the banner: a button with a title, the number of announcements and an
 * arrow. It holds no state, so the parent decides what is open and reacts to the click.
 */
import { ChevronDown, Megaphone } from "lucide-react";
import { CountBadge } from "@/ui/content/CountBadge";

interface AnnouncementsLineProps {
  title: string;
  count: number;
  isOpen: boolean;
  onToggle: () => void;
}

/** Stands for the cards where one writes and every line counts, and opens and closes them. */
export function AnnouncementsLine({ title, count, isOpen, onToggle }: AnnouncementsLineProps) {
  // The open state is set once, as aria-expanded, and the arrow turns by that same attribute
  // through the group class.
  return (
    <button
      type="button"
      aria-expanded={isOpen}
      onClick={onToggle}
      className="group touch-target relative flex h-9 items-center gap-2 px-1 text-left text-muted text-sm -outline-offset-2 transition-colors hover:text-fg"
    >
      <Megaphone aria-hidden className="size-4 shrink-0 text-accent" />
      <span className="min-w-0 flex-1 truncate">{title}</span>
      <CountBadge count={count} className="bg-accent" />
      <ChevronDown
        aria-hidden
        className="size-4 shrink-0 transition-transform group-aria-expanded:rotate-180"
      />
    </button>
  );
}
