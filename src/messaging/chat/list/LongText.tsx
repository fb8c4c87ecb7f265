import { useState } from "react";
import { BubbleContent } from "@/assistant/bubble/BubbleContent";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { beginningOf } from "./beginningOf";
import { texts } from "./texts";

/** The beginning of a long text, and the rest when the reader asks for it. */
export function LongText({ text, mine }: { text: string; mine: boolean }) {
  const t = useText();
  const [whole, setWhole] = useState(false);
  return (
    <>
      <BubbleContent mine={mine} content={whole ? text : `${beginningOf(text)}…`} />
      <Button variant="ghost" size="sm" aria-expanded={whole} onClick={() => setWhole(!whole)}>
        {t(whole ? texts.showLess : texts.readMore)}
      </Button>
    </>
  );
}
