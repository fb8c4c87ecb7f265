import { WifiOff } from "lucide-react";
import { useEffect, useState } from "react";
import { pickText } from "@/core/language/text";
import { onNetworkChange } from "@/platform/network";

const offline = { en: "Offline — waiting to reconnect…", zh: "网络已断开，正在等待重连…" };

function useOnline(): boolean {
  const [online, setOnline] = useState(navigator.onLine);
  useEffect(() => onNetworkChange(setOnline), []);
  return online;
}

/** Stands outside the app's providers, and so speaks the device's language. */
export function OfflineBanner() {
  if (useOnline()) return null;
  return (
    <div
      role="alert"
      data-top-banner
      className="pointer-events-none fixed inset-x-0 top-0 z-banner flex items-center justify-center gap-1.5 bg-danger pt-[env(safe-area-inset-top)] font-medium text-white text-xs leading-5"
    >
      <WifiOff aria-hidden className="size-3" />
      {pickText(offline, "anyZh", navigator.language)}
    </div>
  );
}
