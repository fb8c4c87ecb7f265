import { clsx } from "clsx";
import { ArrowLeft } from "lucide-react";
import type { ReactNode } from "react";
import { IconButton } from "../actions/IconButton";
import { useKitTexts } from "../KitTextsContext";
import { useGoBack } from "./useGoBack";
import { useNavigate } from "./useNavigate";

export interface PageHeaderProps {
  title?: ReactNode;
  subtitle?: ReactNode;
  /** Where Back leads when there is no history to return to. */
  backFallback?: string;
  /** Where Back leads whatever the history holds. */
  alwaysBackTo?: string;
  /** Makes Back a step within the page. */
  onBack?: () => void;
  /** A top-level page has no Back. */
  topLevel?: boolean;
  /** Names the back button where "Back" would not say enough. */
  backLabel?: string;
  /** Stands between the back button and the title, such as an avatar. */
  leading?: ReactNode;
  actions?: ReactNode;
  className?: string;
}

export function PageHeader({
  title,
  subtitle,
  backFallback,
  alwaysBackTo,
  onBack,
  topLevel,
  backLabel,
  leading,
  actions,
  className,
}: PageHeaderProps) {
  const texts = useKitTexts();
  const goBack = useGoBack(backFallback);
  const navigate = useNavigate();
  const leave = alwaysBackTo ? () => navigate(alwaysBackTo) : goBack;
  return (
    <header
      className={clsx(
        "flex min-h-14 shrink-0 flex-wrap content-center items-center gap-x-2 px-4 py-1.5 in-data-frame-has-back:min-h-16 in-data-frame-has-back:py-0",
        className,
      )}
    >
      {!topLevel && (
        <IconButton
          label={backLabel ?? texts.back}
          icon={ArrowLeft}
          // A frame's own Back leaves the page too, but knows nothing of a step within it.
          className={clsx("-mr-1 -ml-3 text-fg", !onBack && "in-data-frame-has-back:hidden")}
          onClick={() => (onBack ?? leave)()}
        />
      )}
      {leading}
      {/* With large text, wide actions move below the title before they leave it only a few letters. */}
      <div className="min-w-18 flex-1">
        {title && (
          <h1
            className={clsx(
              // So tight, two lines fit into a header's usual height.
              "wrap-anywhere line-clamp-2 text-title leading-tight",
              !onBack && "in-data-frame-has-back:text-headline",
            )}
          >
            {title}
          </h1>
        )}
        {subtitle && <div className="truncate text-muted text-xs">{subtitle}</div>}
      </div>
      {actions && (
        // The picture of a last icon button, and not its invisible edge, ends where the content does.
        <div className="ml-auto flex shrink-0 items-center gap-1 has-[>[title]:last-child]:-mr-1.5">
          {actions}
        </div>
      )}
    </header>
  );
}
