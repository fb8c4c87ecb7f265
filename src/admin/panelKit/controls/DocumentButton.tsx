import { FileText } from "lucide-react";
import { toast } from "sonner";
import type { Text } from "@/core/language/text";
import { openExternalLink } from "@/platform/openExternalLink";
import { Button } from "@/ui/actions/Button";
import { documentAddress } from "../data/documentAddress";
import { useConsoleAction } from "../data/useConsoleAction";
import { words } from "../texts";
import { useConsoleText } from "../useConsoleText";

/** Shows the stored paper with that path. */
export function DocumentButton({ label, path }: { label: Text; path: string }) {
  const t = useConsoleText();
  const opening = useConsoleAction({
    async run() {
      const address = await documentAddress(path);
      const open = () => openExternalLink(address);
      // Safari forgets the press while the address is on its way, and opens nothing.
      if (!open()) toast(t(words.documentReady), { action: { label: t(label), onClick: open } });
    },
  });
  return (
    <Button
      size="sm"
      variant="secondary"
      icon={FileText}
      loading={opening.isPending}
      onClick={() => opening.mutate()}
    >
      {t(label)}
    </Button>
  );
}
