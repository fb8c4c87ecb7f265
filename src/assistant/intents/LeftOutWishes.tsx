import * as z from "zod/mini";
import type { IntentCardProps } from "@/core/intents/IntentCard";
import { useText } from "@/core/language/useText";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { texts } from "./texts";

const wishesSchema = z.catch(z.array(z.string()), []);

/** One text does one thing. Names what else it asked for, to be sent as the next message with a tap. */
export function LeftOutWishes({ result, onUserText }: IntentCardProps) {
  const t = useText();
  const wishes = wishesSchema.parse(result.left_out);
  if (wishes.length === 0) return null;
  return (
    <div className="mt-2 flex flex-col gap-1.5">
      <p className="text-muted text-xs">{t(texts.leftOut)}</p>
      <ChipRow wrap>
        {wishes.map((wish) => (
          <Chip key={wish} disabled={!onUserText} onClick={() => onUserText?.(wish)}>
            {wish}
          </Chip>
        ))}
      </ChipRow>
    </div>
  );
}
