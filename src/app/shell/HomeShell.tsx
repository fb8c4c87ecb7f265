import { lazy } from "react";
import { useShellMode } from "@/core/shell/shellMode";

const DesktopLayout = lazy(() => import("./desktop/DesktopLayout"));
const MobileHomeLayout = lazy(() => import("./mobile/MobileHomeLayout"));

/** The frame of every page below "/home". A device fetches only the one that it shows. */
export function HomeShell() {
  return useShellMode() === "desktop" ? <DesktopLayout /> : <MobileHomeLayout />;
}
