import type { ReactNode } from "react";
import { settings } from "@/core/settings";

export function TestModeBanner({ children }: { children: ReactNode }) {
  if (!settings.kycTestMode) return null;
  return (
    <p className="rounded-control border border-warning/20 bg-warning-soft px-3.5 py-2.5 text-warning text-xs">
      🧪 {children}
    </p>
  );
}
