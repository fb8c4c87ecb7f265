/*
 * Gives the previews a common frame: a translated title and description with a "coming soon" badge
 * beside them, and optional rows below. The badge is a component of its own because the plan
 * preview also puts it next to the plan's name.
 */
import type { ReactNode } from "react";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { CardDescription, CardTitle } from "@/ui/content/Card";
import { ListGroup } from "@/ui/content/ListRow";
import { textRule, texts } from "./texts";

export function ComingSoonChip() {
  const t = useText(textRule);
  return <Badge variant="warning">{t(texts.comingSoon)}</Badge>;
}

interface PreviewCardProps {
  heading: { title: Text; description: Text };
  /**
   * Rows under the heading, as the mailbox preview passes; the other previews leave this out and
   * put their own cards after the frame.
   */
  children?: ReactNode;
}

export function PreviewCard({ heading, children }: PreviewCardProps) {
  const t = useText(textRule);
  return (
    <ListGroup>
      <div className="flex flex-col gap-1 p-4">
        <div className="flex items-start justify-between gap-3">
          <CardTitle>{t(heading.title)}</CardTitle>
          <ComingSoonChip />
        </div>
        <CardDescription>{t(heading.description)}</CardDescription>
      </div>
      {children}
    </ListGroup>
  );
}
