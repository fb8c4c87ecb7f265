import { Badge } from "@/ui/content/Badge";
import type { Tone } from "@/ui/tone";

const ANNOUNCEMENT_SEVERITY_STYLES: Partial<Record<string, Tone>> = {
  info: "info",
  warning: "warning",
  urgent: "danger",
  legal: "accent",
};

export function SeverityBadge({ severity }: { severity: string }) {
  return <Badge variant={ANNOUNCEMENT_SEVERITY_STYLES[severity]}>{severity}</Badge>;
}
