/*
 * A status line saying that burn mode is on; whoever renders it decides when.
 */
import { useText } from "@/core/language/useText";
import { texts } from "./texts";

export function BurnBanner() {
  const t = useText("zhOnly");
  return (
    <p
      role="status"
      className="shrink-0 bg-warning-soft px-4 py-1.5 text-center font-medium text-warning text-xs"
    >
      🔥 {t(texts.burnBanner)}
    </p>
  );
}
