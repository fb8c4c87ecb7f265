/*
 * Draws a clarifying question above a grid of options and passes the tapped option's wish to
 * `onUserText`. The options arrive as unchecked data and are parsed during the render. Chinese
 * texts are the base; a missing English title, label or description falls back to the Chinese one.
 */
import * as z from "zod/mini";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { firstText, type IntentResult } from "@/core/intents/intentResult";
import { useText } from "@/core/language/useText";
import { wishToExpress } from "@/publishing/express/expressIntents";
import { CardButton } from "@/ui/content/Card";
import { texts } from "./texts";

/**
 * The catch surrounds the whole array, so one malformed option empties the list: an entry without
 * `label_cn` beside a good one leaves neither. Missing options also give an empty list, and the
 * card then shows the question alone.
 */
const optionsSchema = z.catch(
  z.array(
    z.object({
      id: z.string(),
      icon: z.nullish(z.string()),
      label_cn: z.string(),
      label_en: z.optional(z.string()),
      desc_cn: z.nullish(z.string()),
      desc_en: z.optional(z.string()),
    }),
  ),
  [],
);

interface IntentOptionsProps extends Pick<IntentCardProps, "onUserText"> {
  result: IntentResult["result"];
}

/** A clarifying question. The option that is tapped goes back as the user's next message. */
export function IntentOptionsBubble({ result, onUserText }: IntentOptionsProps) {
  const t = useText();
  const question = firstText(result, "title") ?? t(texts.choose);
  return (
    <IntentCard>
      <div>
        <p className="font-semibold">{t({ en: firstText(result, "title_en") ?? question, zh: question })}</p>
        <p className="text-muted text-xs">{t(texts.chooseOrTell)}</p>
      </div>
      <div className="grid grid-cols-2 gap-2">
        {optionsSchema.parse(result?.options).map(({ id, icon, label_cn, desc_cn, ...english }) => {
          // With `label_cn` "难过" and no `label_en`, both languages show "难过". An empty `label_en`
          // is kept, since `??` replaces only null and undefined.
          const label = { en: english.label_en ?? label_cn, zh: label_cn };
          return (
            <CardButton
              key={id}
              variant="inset"
              padding="sm"
              onClick={() => onUserText?.(t(wishToExpress(label)))}
            >
              <span className="block font-medium text-sm">
                <span aria-hidden>{icon} </span>
                {t(label)}
              </span>
              <span className="mt-0.5 block text-muted text-xs">
                {t({ en: english.desc_en ?? desc_cn ?? "", zh: desc_cn ?? "" })}
              </span>
            </CardButton>
          );
        })}
      </div>
    </IntentCard>
  );
}
