import { type ReactNode, Suspense } from "react";
import { useLocation } from "react-router";
import { LoadingState } from "@/ui/frame/LoadingState";
import { ErrorBoundary } from "../ErrorBoundary";

/** Keeps a page's loading and crashing to itself: the shell around it stays, and going elsewhere recovers. */
export function PageBoundary({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  return (
    <ErrorBoundary resetKey={pathname}>
      <Suspense fallback={<LoadingState className="h-full" />}>{children}</Suspense>
    </ErrorBoundary>
  );
}
