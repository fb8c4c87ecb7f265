/*
 * Greets the user with a caption and a composer in the middle of the column. The text goes to
 * `onSend`, for which `MainColumn` passes the home chat's send function. That marks the chat as
 * started, and `MainColumn` then draws the conversation instead.
 */
import { Sparkles } from "lucide-react";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { IconTile } from "@/ui/content/IconTile";
import { MyAIComposer } from "./MyAIComposer";
import { textRule, texts } from "./texts";

/** The home page until the first message is sent. */
export function HomeWelcome({ onSend }: { onSend: (text: string) => void }) {
  const t = useText(textRule);
  return (
    <div className="flex flex-1 flex-col items-center justify-center gap-6 bg-aurora px-8 pt-8 pb-24">
      <IconTile icon={Sparkles} tone="brand" size="lg" />
      <h1 className="text-headline">{t(texts.caption(settings.publisherName))}</h1>
      <div className="w-full max-w-160 rounded-4xl bg-surface shadow-float">
        <MyAIComposer onSend={onSend} />
      </div>
    </div>
  );
}
