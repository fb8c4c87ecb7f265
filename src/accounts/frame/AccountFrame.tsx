import type { ReactNode } from "react";
import { LogoLockup } from "@/core/brand/Logo";
import { LanguageSwitcher } from "@/core/language/LanguageSwitcher";
import { settings } from "@/core/settings";
import { useMedia } from "@/ui/useMedia";
import { Showcase } from "./Showcase";

/** Tailwind's `lg`. A phone is spared drawing a picture that it would hide. */
const WIDE_WINDOW = "(min-width: 64rem)";

/**
 * The page around a card that a visitor meets before signing in. The cards bring no surface of their
 * own, so that a sheet can host them as well.
 */
export function AccountFrame({ children }: { children: ReactNode }) {
  const isWide = useMedia(WIDE_WINDOW);
  return (
    <div className="flex h-full bg-canvas">
      {isWide && <Showcase className="m-3 mr-0 flex flex-1" />}
      <div className="flex min-w-0 flex-1 flex-col overflow-y-auto max-lg:bg-aurora">
        <header className="flex shrink-0 items-center justify-between px-6 pt-safe-5">
          <h1 data-tab-title={settings.wordmark} className="flex">
            <LogoLockup size="sm" />
          </h1>
          <LanguageSwitcher inline />
        </header>
        <main className="mx-auto w-full max-w-md px-6 pt-[7dvh] pb-safe-12 max-sm:short:pt-4 max-sm:short:pb-safe-4 sm:my-auto sm:pt-6">
          {children}
        </main>
      </div>
    </div>
  );
}
