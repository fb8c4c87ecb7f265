import { Button } from "@/ui/actions/Button";
import { Card, CardTitle } from "@/ui/content/Card";

export interface Verification {
  label: string;
  token: string;
  instruction: string;
}

/** On a phone the card appears below the edge of the screen. */
function bringIntoView(card: HTMLElement | null) {
  card?.scrollIntoView({ block: "center" });
}

export function VerificationCard({ label, token, instruction, onDone }: Verification & { onDone(): void }) {
  return (
    <Card ref={bringIntoView} role="status" variant="accent" className="flex animate-rise flex-col gap-3">
      <CardTitle>{label} 验证</CardTitle>
      <code className="select-all rounded-control bg-fill py-3 text-center font-mono text-headline tracking-[0.25em]">
        {token}
      </code>
      <p className="text-sm">{instruction}</p>
      <p className="text-muted text-xs">完成后回到本页刷新即可看到绑定状态。</p>
      <Button onClick={onDone}>已完成 / 刷新</Button>
    </Card>
  );
}
