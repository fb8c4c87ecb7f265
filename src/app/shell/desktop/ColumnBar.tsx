/*
 * Draws the bar above the main column: the way back, the trail of crumbs, and buttons for a
 * fullscreen tab, home and the right panel. It keeps no state of its own. The crumbs and the
 * panel's visibility come in as props, and a press on the panel button is only reported to the
 * owner, which then draws the bar again with the new value. The fullscreen button depends on the
 * current path.
 */
import {
  ArrowLeft,
  ChevronRight,
  House,
  type LucideIcon,
  Maximize2,
  PanelRightClose,
  PanelRightOpen,
} from "lucide-react";
import { Fragment } from "react";
import { useLocation } from "react-router";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { useNavigate } from "@/ui/frame/useNavigate";
import { leavePage } from "@/ui/overlays/systemBack";
import { helpAttributes } from "./help/hoverHelp";
import { isFullscreenPath } from "./pagePaths";
import { textRule, texts } from "./texts";

interface ColumnBarProps {
  /**
   * Ordered from the outermost place inwards, since the last crumb alone is styled as the current
   * one and is cut short when space runs out.
   */
  crumbs: Text[];
  panelShown: boolean;
  onTogglePanel: () => void;
}

/** The top of the main column: where the user is, and the ways out. */
export function ColumnBar({ crumbs, panelShown, onTogglePanel }: ColumnBarProps) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { pathname } = useLocation();

  return (
    <div className="@container flex h-12 shrink-0 items-center gap-0.5 border-b px-2">
      <BarButton icon={ArrowLeft} label={texts.back} help={texts.backHelp} onClick={leavePage} />
      <p className="ml-1.5 flex min-w-0 flex-1 items-center gap-1.5 whitespace-nowrap border-line-strong border-l pl-4 text-muted text-sm *:last:truncate *:last:font-medium *:last:text-fg">
        {crumbs.map((crumb, depth) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a section and its item may have one name
          <Fragment key={depth}>
            <ChevronRight aria-hidden className="size-3.5 shrink-0 first:hidden" />
            <span>{t(crumb)}</span>
          </Fragment>
        ))}
      </p>
      {isFullscreenPath(pathname) && (
        <BarButton
          icon={Maximize2}
          label={texts.fullscreen}
          help={texts.fullscreenHelp}
          onClick={() => window.open(pathname, "_blank", "noopener")}
        />
      )}
      <BarButton icon={House} label={texts.home} help={texts.homeHelp} onClick={() => navigate("/home")} />
      {/* Where the window has room for the panel. */}
      <div className="max-xl:hidden">
        <BarButton
          icon={panelShown ? PanelRightClose : PanelRightOpen}
          label={panelShown ? texts.hideRight : texts.showRight}
          helpTitle={texts.rightPanel}
          help={texts.rightPanelHelp}
          onClick={onTogglePanel}
        />
      </div>
    </div>
  );
}

interface BarButtonProps {
  icon: LucideIcon;
  label: Text;
  /**
   * Heads the hover help where the label will not do. The panel button's label switches between
   * hide and show, but its help keeps one title.
   */
  helpTitle?: Text;
  help: Text;
  onClick: () => void;
}

/**
 * The rest props are the icon and the click handler, which reach Button as they are. The label
 * shrinks to screen readers only by the width of the bar, which is the container, and not by that
 * of the window, so a bar squeezed by open side columns shows bare icons that still have a name.
 */
function BarButton({ label, helpTitle = label, help, ...props }: BarButtonProps) {
  const t = useText(textRule);
  return (
    <Button
      variant="ghost"
      size="sm"
      className="min-h-8 rounded-lg px-2.5"
      {...helpAttributes(t(helpTitle), help)}
      {...props}
    >
      <span className="font-medium @max-lg:sr-only">{t(label)}</span>
    </Button>
  );
}
