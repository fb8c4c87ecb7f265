import { LoadingState } from "@/ui/LoadingState";
import { Page } from "@/ui/Page";

export function ChatPlaceholder() {
  return (
    <Page back="/home/messages" width="full">
      <LoadingState />
    </Page>
  );
}
