import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { Page } from "@/ui/frame/Page";
import { texts } from "./texts";

interface ComingSoonLayoutProps {
  title?: string;
  icon: LucideIcon;
  tileClassName?: string;
  heading?: string;
  description: string;
  /** The main action; the way back to the messages then steps behind it. */
  action?: ReactNode;
}

export function ComingSoonLayout({
  title,
  icon: Icon,
  tileClassName = "bg-brand shadow-glow",
  heading,
  description,
  action,
}: ComingSoonLayoutProps) {
  const t = useText();
  return (
    <Page
      title={title}
      className="bg-aurora"
      bodyClassName="items-center justify-center gap-0 pb-24 text-center"
    >
      <span
        className={clsx(
          "mb-6 flex size-24 items-center justify-center rounded-sheet text-white",
          tileClassName,
        )}
      >
        <Icon aria-hidden className="size-11" strokeWidth={1.6} />
      </span>
      {heading ? (
        <>
          <Badge variant="accent">{t(texts.comingSoon)}</Badge>
          <h2 className="wrap-anywhere mt-3 max-w-sm text-balance text-headline">{heading}</h2>
        </>
      ) : (
        <h1 className="text-headline">{t(texts.comingSoon)}</h1>
      )}
      <p className="mt-2 max-w-sm text-balance text-muted">{description}</p>
      <div className="mt-8 flex flex-col items-center gap-3">
        {action}
        <ButtonLink to="/home/messages" variant={action ? "ghost" : "primary"} size={action ? "sm" : "md"}>
          {t(texts.backToMessages)}
        </ButtonLink>
      </div>
    </Page>
  );
}
