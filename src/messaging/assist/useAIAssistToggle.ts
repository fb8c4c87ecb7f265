import { useState } from "react";
import { deviceStore } from "@/platform/deviceStore";

/** Whether one conversation shows the assist bar: off until the user turns it on, on this device. */
export function useAIAssistToggle(key: string) {
  const storeKey = `chat:ai_assist:${key}`;
  const [toggled, setToggled] = useState<{ key: string; on: boolean } | null>(null);
  const aiAssistOn = toggled?.key === key ? toggled.on : deviceStore.get(storeKey) === "1";

  function toggleAIAssist() {
    setToggled({ key, on: !aiAssistOn });
    deviceStore.set(storeKey, aiAssistOn ? "0" : "1");
  }

  return { aiAssistOn, toggleAIAssist };
}
