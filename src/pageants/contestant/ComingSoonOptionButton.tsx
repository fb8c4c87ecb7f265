/*
 * Shows one interaction tier as a disabled button with an icon, a label, an optional price and a
 * badge saying it is not open yet.
 */
import { type LucideIcon, Mail, MessageCircle, Phone } from "lucide-react";
import { Badge } from "@/ui/content/Badge";
import { IconTile } from "@/ui/content/IconTile";

/**
 * Keys are the tier types found in the theme presets. A type without an entry here gets the
 * MessageCircle icon.
 */
const INTERACTION_TIER_ICONS = new Map<string, LucideIcon>([
  ["group_chat", MessageCircle],
  ["async_question", Mail],
  ["realtime_1on1", Phone],
]);

/**
 * Texts arrive already translated and formatted; without a price, its line is left out.
 */
interface ComingSoonOptionButtonProps {
  type: string;
  label: string;
  price?: string;
  soonLabel: string;
}

/** A way to engage a contestant's avatar that is announced, but not open yet. */
export function ComingSoonOptionButton({ type, label, price, soonLabel }: ComingSoonOptionButtonProps) {
  return (
    <button type="button" disabled className="flex items-center gap-3 rounded-card bg-fill p-3 text-left">
      <IconTile icon={INTERACTION_TIER_ICONS.get(type) ?? MessageCircle} tone="neutral" />
      <span className="wrap-anywhere min-w-0 flex-1 text-muted">
        <span className="block font-medium text-sm">{label}</span>
        {price && <span className="block text-xs tabular-nums">{price}</span>}
      </span>
      <Badge variant="secondary">{soonLabel}</Badge>
    </button>
  );
}
