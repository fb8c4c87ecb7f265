import type { ReactNode } from "react";
import { toast } from "sonner";
import type { DialRequest } from "@/calls/dial/dialRequest";
import { useText } from "@/core/language/useText";
import { texts } from "./texts";

interface DesktopCall {
  placeCall: (request: DialRequest) => void;
  /** Covers the window while a call runs. */
  callScreen: ReactNode;
}

/** The one place where the desktop shell starts a call: `useStartCall` and `CallScreen` belong here. */
export function useDesktopCall(): DesktopCall {
  const t = useText("zhAndTw");
  return { placeCall: () => toast.info(t(texts.comingSoon)), callScreen: null };
}
