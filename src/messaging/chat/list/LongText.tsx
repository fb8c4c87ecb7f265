import { useState } from "react";
import { BubbleContent } from "@/assistant/bubble/BubbleContent";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/Button";
import { texts } from "./texts";

/** A text that changes font at every character takes 0.1 ms for each, and its sender picks the characters. */
export const DRAWN_UNASKED = 600;

/** The beginning of a long text, and the rest when the reader asks for it. */
export function LongText({ text, mine }: { text: string; mine: boolean }) {
  const t = useText("zhOnly");
  const [whole, setWhole] = useState(false);
  const beginning = text.slice(0, DRAWN_UNASKED).replace(/\p{Surrogate}$/u, "");
  return (
    <>
      <BubbleContent mine={mine} content={whole ? text : `${beginning}…`} />
      <Button variant="ghost" size="sm" aria-expanded={whole} onClick={() => setWhole(!whole)}>
        {t(whole ? texts.showLess : texts.readMore)}
      </Button>
    </>
  );
}
