import { useCallback } from "react";
import { leavePage } from "../overlays/systemBack";
import { useIsStillHere, useNavigate } from "./useNavigate";

/** Goes one entry back, or to `fallback` when the app was opened on this page. */
export function useGoBack(fallback = "/home") {
  const navigate = useNavigate();
  const isStillHere = useIsStillHere();
  return useCallback(() => {
    if (!isStillHere()) return;
    // The router numbers its own entries; `history.length` would also count other sites.
    if (window.history.state?.idx > 0) leavePage();
    else navigate(fallback, { replace: true });
  }, [navigate, isStillHere, fallback]);
}
