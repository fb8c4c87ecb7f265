import { useCallback } from "react";
import { useNavigate } from "react-router";
import { leavePage } from "../overlays/systemBack";

/** Goes one entry back, or to `fallback` when the app was opened on this page. */
export function useGoBack(fallback = "/home") {
  const navigate = useNavigate();
  return useCallback(() => {
    // The router numbers its own entries; `history.length` would also count other sites.
    if (window.history.state?.idx > 0) leavePage();
    else navigate(fallback, { replace: true });
  }, [navigate, fallback]);
}
