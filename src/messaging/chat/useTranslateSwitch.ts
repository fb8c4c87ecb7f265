import { useState } from "react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { deviceStore } from "@/platform/deviceStore";
import { texts } from "./texts";

/** Whether one chat is translated live: on until the user turns it off on this device. */
export function useTranslateSwitch(conversationId: string) {
  const t = useText();
  const key = `chat:translate:${conversationId}`;
  const [translateOn, setTranslateOn] = useState(() => (deviceStore.get(key) ?? "1") === "1");

  function toggleTranslate() {
    setTranslateOn(!translateOn);
    deviceStore.set(key, translateOn ? "0" : "1");
    toast.success(t(translateOn ? texts.translationOff : texts.translationOn));
  }

  return { translateOn, toggleTranslate };
}
