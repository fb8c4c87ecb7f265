import { LoadingState } from "@/ui/LoadingState";
import { Page } from "@/ui/Page";

export function ChatPlaceholder() {
  return (
    <Page backFallback="/home/messages" width="full">
      <LoadingState />
    </Page>
  );
}
