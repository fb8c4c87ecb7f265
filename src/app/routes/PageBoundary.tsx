import { type ReactNode, Suspense } from "react";
import { useLocation } from "react-router";
import { LoadingState } from "@/ui/frame/LoadingState";
import { useNavigate } from "@/ui/frame/useNavigate";
import { ErrorBoundary } from "../ErrorBoundary";

/**
 * Keeps a page's loading and crashing to itself: the shell around it stays, and going elsewhere recovers. So does
 * going to the same address again, as happens when the connection is back.
 */
export function PageBoundary({ children }: { children: ReactNode }) {
  const location = useLocation();
  const navigate = useNavigate();
  const openAgain = () => void navigate(location, { replace: true, state: location.state });
  return (
    <ErrorBoundary resetKey={location.key} retry={openAgain}>
      <Suspense fallback={<LoadingState className="h-full" />}>{children}</Suspense>
    </ErrorBoundary>
  );
}
