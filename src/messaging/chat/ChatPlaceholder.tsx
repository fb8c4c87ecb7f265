/*
 * Shows a loading page whose way back is the messages list.
 */
import { LoadingState } from "@/ui/frame/LoadingState";
import { Page } from "@/ui/frame/Page";

export function ChatPlaceholder() {
  return (
    <Page backFallback="/home/messages" width="full">
      <LoadingState />
    </Page>
  );
}
