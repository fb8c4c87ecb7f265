import { clsx } from "clsx";
import { LayoutGrid } from "lucide-react";
import type { ReactNode } from "react";
import { Outlet, useLocation } from "react-router";
import { useText } from "@/core/language/useText";
import { EmptyState } from "@/ui/EmptyState";
import { DIAL_PATH, fillsColumn, isHomePath } from "./pagePaths";
import { texts } from "./texts";

/** The routed page, or what the desktop shows in its place. The children lie over it. */
export function MainColumn({ children }: { children: ReactNode }) {
  const t = useText("zhAndTw");
  const { pathname } = useLocation();

  function content() {
    if (isHomePath(pathname) || pathname === DIAL_PATH) return null;
    if (pathname === "/home/apps") {
      return <EmptyState icon={LayoutGrid} title={t(texts.appsHub)} description={t(texts.pickAnApp)} />;
    }
    return (
      <div className={clsx("mx-auto flex size-full flex-col", !fillsColumn(pathname) && "max-w-190")}>
        <Outlet />
      </div>
    );
  }

  return (
    <div className="relative min-h-0 flex-1">
      <div className="flex h-full flex-col overflow-y-auto overflow-x-hidden">{content()}</div>
      {children}
    </div>
  );
}
