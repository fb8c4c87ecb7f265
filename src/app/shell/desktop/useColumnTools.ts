import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useLocation } from "react-router";
import { type DialRequest, readDialRequest } from "@/calls/dial/dialRequest";
import { useAuth } from "@/core/auth/AuthProvider";
import { useNavigate } from "@/ui/frame/useNavigate";
import { DIAL_PATH } from "./pagePaths";

const ALL_CLOSED = { scanner: false, chooser: false, dialPad: false };

type Tool = keyof typeof ALL_CLOSED;

/**
 * What is open over the main column. Going to another page closes it all. The dial path is no page:
 * it becomes the call that it asks for, or else the dial pad, on the home page.
 */
export function useColumnTools(onDial: (request: DialRequest, cameFromLink: boolean) => void) {
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  const [isOpen, setIsOpen] = useState(ALL_CLOSED);
  const previousPath = useRef<string>(null);
  const linkedCall = useRef<DialRequest>(null);

  const followPath = useEffectEvent((path: string, previous: string | null) => {
    if (path === DIAL_PATH) {
      const request = readDialRequest(search);
      navigate("/home", { replace: true });
      setIsOpen({ ...ALL_CLOSED, dialPad: !request });
      // The app was opened here. A question is asked once home is reached, since it belongs to its page.
      if (previous === null) linkedCall.current = request;
      else if (request) onDial(request, false);
    } else if (previous !== DIAL_PATH) {
      setIsOpen(ALL_CLOSED);
    } else if (linkedCall.current) {
      onDial(linkedCall.current, true);
      linkedCall.current = null;
    }
  });

  // A link can arrive before the user's own number, without which no call is placed.
  const { profile, loading } = useAuth();
  const awaitsNumber = pathname === DIAL_PATH && loading && !profile;

  useEffect(() => {
    if (awaitsNumber) return;
    if (previousPath.current !== pathname) followPath(pathname, previousPath.current);
    previousPath.current = pathname;
  }, [pathname, awaitsNumber]);

  return {
    isOpen,
    setOpen: (tool: Tool, open: boolean) => setIsOpen((now) => ({ ...now, [tool]: open })),
  };
}
