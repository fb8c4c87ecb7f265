import { useEffect, useEffectEvent, useRef } from "react";
import { currentSession } from "@/core/auth/session";
import { useNavigate } from "@/ui/frame/useNavigate";
import { onSignedIn } from "./api";
import { forgetPostLoginPath, readPostLoginPath } from "./postLoginPath";

/** Opens the page that was remembered for after the sign-in, at most once per start of the app. */
export function PostLoginRedirect() {
  const navigate = useNavigate();
  const done = useRef(false);

  const openRemembered = useEffectEvent(() => {
    const path = readPostLoginPath();
    if (!path || done.current) return;
    forgetPostLoginPath();
    if (path === location.pathname + location.search) return;
    done.current = true;
    navigate(path, { replace: true });
  });

  useEffect(() => {
    void currentSession().then((session) => session && openRemembered());
    return onSignedIn(() => openRemembered());
  }, []);

  return null;
}
