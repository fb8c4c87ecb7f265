/*
 * Runs the handler that a result names when the bubble mounts, and shows its reply. Until the
 * reply is there, or when there is no handler or it fails, the result's own text stands in, and a
 * general line after that. The handler is told whether the result has just arrived, so that it can
 * leave settings alone on later showings.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { claimArrival } from "@/core/intents/arrivals";
import { IntentText } from "@/core/intents/IntentCard";
import { firstText, type IntentResult, paramsOf } from "@/core/intents/intentResult";
import { useLanguage } from "@/core/language/LanguageProvider";
import { pickText, readsChinese } from "@/core/language/text";
import { useTheme } from "@/core/theme/ThemeProvider";
import { intentHandlers } from "./intentHandlers";
import { textRule, texts } from "./texts";

/** A request that is completed on the device. The handler's reply is made at every showing and stored nowhere. */
export function InlineCompletion({ result }: { result: IntentResult }) {
  const { lang } = useLanguage();
  const { setTheme } = useTheme();
  const [reply, setReply] = useState("");

  const runHandler = useEffectEvent(async () => {
    const name = firstText(result.result, "handler") ?? "";
    const handler = intentHandlers.get(name);
    if (!handler) return;
    try {
      const userText = firstText(result, "user_text", "message", "input") ?? "";
      setReply(
        await handler({
          params: paramsOf(result),
          userText,
          lang,
          setTheme,
          justArrived: claimArrival(result),
        }),
      );
    } catch (error) {
      // Only logged. The reply stays empty, which is what keeps the result's own text on screen.
      console.error("[assistant/intents] a handler failed:", error);
    }
  });
  useEffect(() => void runHandler(), []);

  const ownText = firstText(
    result.result,
    readsChinese("zhOnly", lang) ? "text_cn" : "text_en",
    "text",
    "name_cn",
  );
  // `||` and not `??`, because the reply starts as "" and has to give way then.
  return <IntentText>{reply || ownText || pickText(texts.handled, textRule, lang)}</IntentText>;
}
