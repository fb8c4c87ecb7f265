/*
 * Shows the shared loading state with a label in the user's language.
 */
import { useText } from "@/core/language/useText";
import { LoadingState } from "@/ui/frame/LoadingState";
import { texts } from "./texts";

export function PageantLoading() {
  const t = useText();
  return <LoadingState label={t(texts.loading)} />;
}
