/*
 * Shows the code the user must send from the outside platform, with the instruction for it and a
 * button that hands control back to the parent.
 */
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card, CardTitle } from "@/ui/content/Card";
import { texts } from "./texts";

export interface Verification {
  label: string;
  token: string;
  instruction: Text;
}

/** On a phone the card appears below the edge of the screen. */
function bringIntoView(card: HTMLElement | null) {
  // React calls this with the element on mount and with null on unmount, hence the optional call.
  // Being defined outside the component it keeps its identity, so a re-render does not scroll
  // again.
  card?.scrollIntoView({ block: "center" });
}

export function VerificationCard({ label, token, instruction, onDone }: Verification & { onDone(): void }) {
  const t = useText();
  return (
    <Card ref={bringIntoView} role="status" variant="accent" className="flex animate-rise flex-col gap-3">
      <CardTitle>{t(texts.verification(label))}</CardTitle>
      <code className="select-all rounded-control bg-fill py-3 text-center font-mono text-headline tracking-[0.25em]">
        {token}
      </code>
      <p className="text-sm">{t(instruction)}</p>
      <p className="text-muted text-xs">{t(texts.comeBack)}</p>
      <Button onClick={onDone}>{t(texts.done)}</Button>
    </Card>
  );
}
