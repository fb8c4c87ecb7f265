import { clsx } from "clsx";
import { ScanLine } from "lucide-react";
import { lazy, useEffect, useState } from "react";
import { useMatch, useSearchParams } from "react-router";
import { FloatingAICallButton } from "@/assistant/floating/FloatingAICallButton";
import { GuestSignInPopup } from "@/assistant/floating/GuestSignInPopup";
import { MyAIBubble } from "@/assistant/floating/MyAIBubble";
import { MyAIFullscreenOverlay } from "@/assistant/overlay/MyAIFullscreenOverlay";
import { useText } from "@/core/language/useText";
import { ownConversations } from "@/core/onAir/ownConversations";
import { AfterFirstScreen } from "@/core/shell/AfterFirstScreen";
import { OnDemand } from "@/core/shell/OnDemand";
import { serveShareTarget } from "@/platform/shareTarget";
import { IconButton } from "@/ui/actions/IconButton";
import { useNavigate } from "@/ui/frame/useNavigate";
import { ToastShelf } from "@/ui/overlays/ToastShelf";
import { HeaderLogo } from "../logos";
import { QrScannerSheet } from "../scanner/QrScannerSheet";
import { BottomNav } from "./BottomNav";
import { ContentArea } from "./ContentArea";
import { useShakeDetector } from "./shakeDetector";
import { textRule, texts } from "./texts";

const MyAIDebugPanel = lazy(() => import("@/assistant/readiness/MyAIDebugPanel"));

export default function MobileHomeLayout() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const [scannerOpen, setScannerOpen] = useState(false);
  const hasHeader = !useMatch("/home/dial");
  // There the call button would cover the send button.
  const inChat = useMatch("/home/messages/:kind/:id/*") !== null;
  const debugsMyAI = useSearchParams()[0].get("myai_debug") === "1";

  useEffect(serveShareTarget, []);
  useShakeDetector(() => {
    // Whoever runs with the phone shakes it too, and a call ends with the page that holds it.
    if (ownConversations.get() > 0) return;
    // Without ids: whoever reads the report could join the meeting at an address.
    const path = window.location.pathname.replace(/[^/]*\d[^/]*/g, "*");
    navigate(`/home/feedback?from=shake&path=${encodeURIComponent(path)}`);
  });

  return (
    // The floating call button finds the shell by its first class.
    <div className={clsx("app-shell flex h-full flex-col", !hasHeader && "pt-safe", inChat && "low:pt-safe")}>
      {hasHeader && (
        // A chat has a header of its own. With large text, both would leave its messages two lines.
        <header className={clsx("shrink-0 border-b bg-surface pt-safe", inChat && "low:hidden")}>
          <div className="flex low:h-11 h-13 items-center justify-between pr-2 pl-4">
            <button
              type="button"
              aria-label={t(texts.backToHome)}
              onClick={() => navigate("/home")}
              className="h-11 rounded-control"
            >
              <HeaderLogo />
            </button>
            <IconButton
              label={t(texts.scan)}
              icon={ScanLine}
              className="text-fg"
              onClick={() => setScannerOpen(true)}
            />
          </div>
        </header>
      )}
      <QrScannerSheet open={scannerOpen} onClose={() => setScannerOpen(false)} />

      <ContentArea />
      <ToastShelf />
      {/* A guest's buttons have a row of their own, so that they cover nothing of the page. */}
      <div className="flex shrink-0 items-center justify-center gap-1.5 pr-clear-3 pl-3 empty:hidden">
        <GuestSignInPopup />
        <MyAIBubble />
      </div>
      <BottomNav />
      <AfterFirstScreen>
        {hasHeader && !inChat && <FloatingAICallButton />}
        <MyAIFullscreenOverlay />
      </AfterFirstScreen>
      {debugsMyAI && (
        <OnDemand>
          <MyAIDebugPanel />
        </OnDemand>
      )}
    </div>
  );
}
