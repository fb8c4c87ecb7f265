/*
 * Draws a grid of two columns whose tiles are buttons that lead to other pages. AdminTiles hands
 * each entry whole to AdminTile, which translates its texts and navigates on a press.
 */
import { clsx } from "clsx";
import { ChevronRight, type LucideIcon } from "lucide-react";
import type { Text } from "@/core/language/text";
import { CardButton } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { useNavigate } from "@/ui/frame/useNavigate";
import type { Tone } from "@/ui/tone";
import { useConsoleText } from "../useConsoleText";

export interface Tile {
  icon: LucideIcon;
  title: Text;
  subtitle: Text;
  /**
   * Colours the icon only while the tile is not highlighted, since a highlighted one takes the
   * brand tone.
   */
  tone: Tone;
  /**
   * Also the React key of the tile, so no two tiles in one list may share a path.
   */
  to: string;
  highlight?: boolean;
}

export function AdminTiles({ tiles }: { tiles: Tile[] }) {
  return (
    <div className="grid grid-cols-2 gap-3">
      {tiles.map((tile) => (
        <AdminTile key={tile.to} {...tile} />
      ))}
    </div>
  );
}

function AdminTile({ icon, title, subtitle, tone, to, highlight }: Tile) {
  const t = useConsoleText();
  const navigate = useNavigate();
  return (
    <CardButton
      variant={highlight ? "accent" : "default"}
      className={clsx("flex flex-col", highlight && "shadow-glow")}
      onClick={() => navigate(to)}
    >
      <span className="flex w-full items-center justify-between">
        <IconTile icon={icon} tone={highlight ? "brand" : tone} />
        <ChevronRight aria-hidden className="size-4 text-subtle" />
      </span>
      <span className="mt-3 font-semibold">{t(title)}</span>
      <span className="text-muted text-sm">{t(subtitle)}</span>
    </CardButton>
  );
}
