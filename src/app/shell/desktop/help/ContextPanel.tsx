/*
 * Draws the right-hand context column of the desktop shell: the current location, fixed
 * placeholder topics, and live help for whatever control the mouse passes over. Column width and
 * the help switch are local state, while visibility and location come from the parent. The switch
 * state goes into the hover hook, and the hook's result, or a fallback sentence when it has none,
 * fills the last card. All wording passes through one translate function, including the help
 * object itself, since it carries the same language fields as any other text.
 */
import { clsx } from "clsx";
import {
  ArrowRight,
  Compass,
  FileClock,
  type LucideIcon,
  MousePointerClick,
  Sparkles,
  X,
} from "lucide-react";
import { type ReactNode, useState } from "react";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Card } from "@/ui/content/Card";
import { ColumnResizeHandle } from "../ColumnResizeHandle";
import { useHoverHelp } from "./hoverHelp";
import { textRule, texts } from "./texts";

/**
 * Pixels. The resize handle gets min and max, and start applies only at mount, so changing it does
 * not move a column that is already mounted.
 */
const WIDTH = { start: 300, min: 220, max: 520 };

interface ContextPanelProps {
  /** A hidden panel stays mounted, and so keeps its width and its switch. */
  shown: boolean;
  /**
   * Translated one by one and joined in order, so Messages and All chats read "Messages · All
   * chats".
   */
  crumbs: Text[];
  onClose: () => void;
  onOpenFullChat: () => void;
}

export function ContextPanel({ shown, crumbs, onClose, onOpenFullChat }: ContextPanelProps) {
  const t = useText(textRule);
  const [width, setWidth] = useState(WIDTH.start);
  const [helpOn, setHelpOn] = useState(true);
  // Turning the switch off makes the hook drop its listener and reset its help to null, so the
  // card falls back to the "off" sentence instead of keeping stale help.
  const help = useHoverHelp(helpOn);
  // This return has to stay below the hooks: React needs the same hooks on each render, and
  // `shown` can flip at any time. The hover listener therefore keeps running while the panel is
  // hidden, and reopening shows the last help found.
  if (!shown) return null;

  const helpSwitch = (
    <button
      type="button"
      role="switch"
      aria-checked={helpOn}
      aria-label={t(texts.toggleHelp)}
      title={t(texts.toggleHelp)}
      onClick={() => setHelpOn(!helpOn)}
      className="flex h-6 items-center gap-1.5 rounded-full bg-fill px-2.5 font-semibold text-2xs text-muted transition-colors aria-checked:bg-accent-soft aria-checked:text-accent"
    >
      <span className={clsx("size-1.5 rounded-full", helpOn ? "bg-current" : "border border-current")} />
      {t(helpOn ? texts.on : texts.off)}
    </button>
  );

  // Below the xl breakpoint CSS hides the column even when `shown` is true; the component stays
  // mounted there.
  return (
    <aside
      aria-label={t(texts.context)}
      className="relative hidden shrink-0 flex-col xl:flex"
      style={{ width }}
    >
      <ColumnResizeHandle
        edge="left"
        label={t(texts.resize)}
        current={width}
        onResize={setWidth}
        min={WIDTH.min}
        max={WIDTH.max}
      />
      <div className="flex h-12 shrink-0 items-center justify-between pr-1 pl-5">
        <h2 className="text-title">{t(texts.context)}</h2>
        <IconButton label={t(texts.close)} icon={X} size="sm" onClick={onClose} />
      </div>
      <div className="flex flex-col gap-6 overflow-y-auto py-3 pr-3 pl-5 text-sm">
        <Topic icon={Compass} title={t(texts.currentModule)}>
          <p className="font-medium">{crumbs.map((crumb) => t(crumb)).join(" · ")}</p>
        </Topic>
        <Topic icon={FileClock} title={t(texts.recentFiles)}>
          <p className="text-muted">{t(texts.none)}</p>
        </Topic>
        <Topic icon={Sparkles} title={t(texts.suggestions)}>
          <Card variant="accent" className="flex flex-col items-start gap-2.5">
            <p>{t(texts.justChat)}</p>
            <Button variant="link" size="sm" onClick={onOpenFullChat}>
              {t(texts.openFullChat)}
              <ArrowRight aria-hidden />
            </Button>
          </Card>
        </Topic>
        <Topic icon={MousePointerClick} title={t(texts.buttonHelp)} action={helpSwitch}>
          <Card variant="inset" className="wrap-anywhere min-h-28">
            {help?.title && <p className="mb-1 font-semibold">{help.title}</p>}
            <p className="text-muted">{t(help ?? (helpOn ? texts.hoverSomething : texts.helpIsOff))}</p>
          </Card>
        </Topic>
      </div>
    </aside>
  );
}

interface TopicProps {
  icon: LucideIcon;
  title: string;
  action?: ReactNode;
  children: ReactNode;
}

/**
 * The icon is renamed with a capital because JSX reads a lowercase tag as a plain DOM element. The
 * title takes the free space, which pushes an optional action to the right edge.
 */
function Topic({ icon: Icon, title, action, children }: TopicProps) {
  return (
    <section className="flex flex-col gap-2">
      <div className="flex items-center gap-1.5 text-subtle">
        <Icon aria-hidden className="size-3.5" />
        <h3 className="flex-1 font-medium text-xs">{title}</h3>
        {action}
      </div>
      {children}
    </section>
  );
}
