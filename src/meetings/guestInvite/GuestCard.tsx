/*
 * Lays out a centred card with an icon, a title, an optional description and the content of one
 * step.
 */
import type { LucideIcon } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { Card } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";

interface GuestCardProps {
  icon: LucideIcon;
  /**
   * Derived from `IconTile`, so the tones accepted here follow its own.
   */
  tone?: ComponentProps<typeof IconTile>["tone"];
  title: string;
  description?: ReactNode;
  children: ReactNode;
}

/** A whole page of an invited guest's way. These pages are Chinese, whatever the interface language. */
export function GuestCard({ icon, tone = "brand", title, description, children }: GuestCardProps) {
  // `m-auto` centres the card while there is room. With `shrink-0` a taller card keeps its height,
  // and the page scrolls.
  return (
    <main lang="zh-CN" className="flex h-dvh flex-col overflow-y-auto bg-aurora bg-canvas px-4 py-6">
      <Card padding="lg" className="m-auto flex w-full max-w-md shrink-0 flex-col gap-5">
        <div className="wrap-anywhere flex flex-col items-center text-center">
          <IconTile icon={icon} tone={tone} size="lg" />
          <h1 className="mt-4 text-title sm:text-headline">{title}</h1>
          {description && <p className="mt-2 text-muted text-sm">{description}</p>}
        </div>
        {children}
      </Card>
    </main>
  );
}
