import * as z from "zod/mini";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { firstText, type IntentResult } from "@/core/intents/intentResult";
import { CardButton } from "@/ui/content/Card";

const optionsSchema = z.catch(
  z.array(
    z.object({
      id: z.string(),
      icon: z.nullish(z.string()),
      label_cn: z.string(),
      desc_cn: z.nullish(z.string()),
    }),
  ),
  [],
);

interface IntentOptionsProps extends Pick<IntentCardProps, "onUserText"> {
  result: IntentResult["result"];
}

/** A clarifying question. The option that is tapped goes back as the user's next message. */
export function IntentOptionsBubble({ result, onUserText }: IntentOptionsProps) {
  return (
    <IntentCard>
      <div>
        <p className="font-semibold">{firstText(result, "title") ?? "请选择"}</p>
        <p className="text-muted text-xs">请选择，或在下方输入框直接告诉我</p>
      </div>
      <div className="grid grid-cols-2 gap-2">
        {optionsSchema.parse(result?.options).map(({ id, icon, label_cn, desc_cn }) => (
          <CardButton
            key={id}
            variant="inset"
            padding="sm"
            onClick={() => onUserText?.(`我想表达${label_cn}`)}
          >
            <span className="block font-medium text-sm">
              <span aria-hidden>{icon} </span>
              {label_cn}
            </span>
            <span className="mt-0.5 block text-muted text-xs">{desc_cn}</span>
          </CardButton>
        ))}
      </div>
    </IntentCard>
  );
}
