import { FileText } from "lucide-react";
import type { Text } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { openDocument } from "../data/openDocument";
import { useConsoleAction } from "../data/useConsoleAction";
import { useConsoleText } from "../useConsoleText";

/** Shows the stored paper with that path. */
export function DocumentButton({ label, path }: { label: Text; path: string }) {
  const t = useConsoleText();
  const opening = useConsoleAction({ run: openDocument });
  return (
    <Button
      size="sm"
      variant="secondary"
      icon={FileText}
      loading={opening.isPending}
      onClick={() => opening.mutate(path)}
    >
      {t(label)}
    </Button>
  );
}
