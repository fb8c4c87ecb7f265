import { clsx } from "clsx";
import { type MouseEvent, useState } from "react";
import { flushSync } from "react-dom";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { texts } from "./texts";

interface PostTextProps {
  text: string;
  /** How the text is cut until its reader asks for the rest. */
  cutClassName: string;
  className?: string;
}

/** Nobody pushes the others' posts out of sight: a long text opens when the reader asks for it. */
export function PostText({ text, cutClassName, className }: PostTextProps) {
  const t = useText("translated");
  const [whole, setWhole] = useState(false);
  const [isCut, setIsCut] = useState(false);

  function watch(paragraph: HTMLElement | null) {
    if (!paragraph) return;
    const observer = new ResizeObserver(() => setIsCut(paragraph.scrollHeight > paragraph.clientHeight));
    observer.observe(paragraph);
    return () => observer.disconnect();
  }

  function toggle({ currentTarget }: MouseEvent<HTMLElement>) {
    flushSync(() => setWhole(!whole));
    // Closed at the end of a long text, it would leave its reader among later posts.
    if (whole) currentTarget.parentElement?.scrollIntoView({ block: "nearest" });
  }

  return (
    <div className={clsx("flex scroll-mt-24 flex-col items-start", className)}>
      <p
        ref={whole ? null : watch}
        className={clsx(
          "wrap-anywhere",
          whole ? "whitespace-pre-line text-left [unicode-bidi:plaintext]" : cutClassName,
        )}
      >
        {text}
      </p>
      {isCut && (
        <Button variant="link" size="sm" aria-expanded={whole} className="px-0" onClick={toggle}>
          {t(whole ? texts.showLess : texts.readMore)}
        </Button>
      )}
    </div>
  );
}
