/*
 * Shows a text whole when it is short, and otherwise cut to six lines with a button that opens and
 * closes it.
 */
import { clsx } from "clsx";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { textRule, texts } from "./texts";

/**
 * Judged from the text, not from the drawn height: seven lines are shown whole, while eight are
 * cut to six. A single line of 281 characters counts as long too.
 */
const isLong = (text: string) => text.length > 280 || text.split("\n").length > 7;

/** Nobody pushes the others' moments out of sight: a long text opens when the reader asks for it. */
export function MomentText({ text }: { text: string }) {
  const t = useText(textRule);
  const [whole, setWhole] = useState(false);
  return (
    <div className="flex flex-col items-start">
      <p className={clsx("wrap-anywhere whitespace-pre-line", isLong(text) && !whole && "line-clamp-6")}>
        {text}
      </p>
      {isLong(text) && (
        <Button
          variant="link"
          size="sm"
          aria-expanded={whole}
          className="px-0"
          onClick={() => setWhole(!whole)}
        >
          {t(whole ? texts.showLess : texts.readMore)}
        </Button>
      )}
    </div>
  );
}
