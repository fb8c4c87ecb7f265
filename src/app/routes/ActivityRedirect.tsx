import { Navigate, useLocation } from "react-router";
import { LoadingState } from "@/ui/frame/LoadingState";

export default function ActivityRedirect() {
  const { pathname, search } = useLocation();
  return (
    <>
      {/* This page stays until the next one's code is there. */}
      <LoadingState className="h-full" />
      <Navigate to={`/home${pathname}${search}`} replace />
    </>
  );
}
