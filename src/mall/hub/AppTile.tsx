/*
 * Draws one app of the hub as a card with an icon, a name, a description and a closing line. The
 * same content goes into either a link or a button, depending on whether the tile has a path.
 */
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { useTheme } from "@/core/theme/ThemeProvider";
import { Badge } from "@/ui/content/Badge";
import { CardButton, CardLink } from "@/ui/content/Card";
import type { AppsHubTile } from "./appsHubTiles";
import { textRule, texts } from "./texts";

export function AppTile({ tile }: { tile: AppsHubTile }) {
  const t = useText(textRule);
  const { theme } = useTheme();

  // Full height keeps cards in one grid row equally tall; the description's `flex-1` then pushes
  // the closing line to the bottom.
  const className = "flex h-full flex-col items-start";
  const content = (
    <>
      <span
        aria-hidden
        className="mb-3 flex size-11 items-center justify-center rounded-control text-white"
        style={{ background: theme === "light" ? tile.gradientStyleLight : tile.gradientStyle }}
      >
        <tile.icon className="size-5.5" />
      </span>
      <span className="font-semibold">{t(tile.name)}</span>
      <span className="mb-2.5 flex-1 text-muted text-xs">{t(tile.desc)}</span>
      {tile.ready ? (
        <span className="font-medium text-accent text-sm">{t(texts.open)}</span>
      ) : (
        <Badge variant="secondary">{t(texts.comingSoonChip)}</Badge>
      )}
    </>
  );

  // An empty path is falsy and falls through to the button. The path is tested first, so an
  // `onClick` takes effect only on a tile whose path is empty.
  if (tile.path) {
    return (
      <CardLink to={tile.path} className={className}>
        {content}
      </CardLink>
    );
  }
  return (
    <CardButton onClick={tile.onClick ?? (() => toast(t(texts.comingSoon)))} className={className}>
      {content}
    </CardButton>
  );
}
