import { clsx } from "clsx";
import { ChevronRight } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { IconButton } from "@/ui/actions/IconButton";
import { softTone } from "@/ui/tone";
import { type AttachmentItem, COMPOSER_ATTACHMENT_ITEMS, type ComposerActionKey } from "./attachmentItems";
import { type ComposerLanguage, texts } from "./texts";

interface AttachmentPanelProps {
  language: ComposerLanguage;
  hidden: readonly ComposerActionKey[];
  /** The chat is with a contact on an outside platform, which takes none of the actions yet. */
  unavailable: boolean;
  onPick: (key: ComposerActionKey) => void;
}

export function AttachmentPanel({ language, hidden, unavailable, onPick }: AttachmentPanelProps) {
  const { rowRef, moreFollows, scrollOn } = useOverflowingRow();
  const items = COMPOSER_ATTACHMENT_ITEMS.filter(({ key }) => !hidden.includes(key));
  const reason = ({ zumiOnly }: AttachmentItem) =>
    zumiOnly ? texts.zumiUsersOnly : texts.attachmentsComingSoon;

  return (
    <div className="relative animate-rise">
      <ul
        ref={rowRef}
        aria-label={texts.attachments[language]}
        className={clsx(
          "scrollbar-none flex snap-x scroll-px-2 overflow-x-auto px-2 pt-1 pb-2",
          moreFollows && "mask-r-from-[calc(100%-5rem)] mask-r-to-[calc(100%-1rem)]",
        )}
      >
        {items.map((item) => (
          <li key={item.key} className="shrink-0 snap-start">
            <button
              type="button"
              title={unavailable ? reason(item)[language] : undefined}
              onClick={() => onPick(item.key)}
              className="flex min-w-19 flex-col items-center gap-1.5 rounded-control px-1.5 py-2 -outline-offset-2 transition hover:bg-fill active:scale-95"
            >
              <ActionIcon item={item} dimmed={unavailable} />
              <span className={clsx("text-xs", unavailable ? "text-subtle" : "text-muted")}>
                {item.label[language]}
              </span>
            </button>
          </li>
        ))}
      </ul>
      {moreFollows && (
        <IconButton
          label={texts.furtherActions[language]}
          icon={ChevronRight}
          variant="secondary"
          size="sm"
          className="absolute top-5.5 right-2"
          onClick={scrollOn}
        />
      )}
    </div>
  );
}

function ActionIcon({
  item: { icon: Icon, mark: Mark, tone },
  dimmed,
}: {
  item: AttachmentItem;
  dimmed: boolean;
}) {
  return (
    <span
      aria-hidden
      className={clsx(
        "relative flex size-13 items-center justify-center rounded-card",
        softTone[tone],
        dimmed && "opacity-45",
      )}
    >
      <Icon className="size-6" />
      {Mark && <Mark className="absolute top-2.5 right-2.5 size-3.5" />}
    </span>
  );
}

function useOverflowingRow() {
  const rowRef = useRef<HTMLUListElement>(null);
  const [moreFollows, setMoreFollows] = useState(false);

  useEffect(() => {
    const row = rowRef.current;
    if (!row) return;
    const measure = () => setMoreFollows(row.scrollLeft + row.clientWidth < row.scrollWidth - 12);
    const resizes = new ResizeObserver(measure);
    resizes.observe(row);
    row.addEventListener("scroll", measure, { passive: true });
    return () => {
      resizes.disconnect();
      row.removeEventListener("scroll", measure);
    };
  }, []);

  const scrollOn = () =>
    rowRef.current?.scrollBy({ left: rowRef.current.clientWidth * 0.75, behavior: "smooth" });
  return { rowRef, moreFollows, scrollOn };
}
