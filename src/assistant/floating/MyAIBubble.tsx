import { Sparkles } from "lucide-react";
import { useMatch } from "react-router";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/Button";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { useFloatingButtonPrefs } from "./floatingButtonPrefs";
import { texts } from "./texts";

/** A guest's way into the companion's overlay. It gives way to a sign-in panel that stands before it. */
export function MyAIBubble() {
  const t = useText("zhOnly");
  const { auth, hidden, setMode } = useMyAICompanion();
  const { showMyAI } = useFloatingButtonPrefs();
  // On any other page it would lie over the content.
  const onHome = useMatch("/home") !== null;
  if (!onHome || !showMyAI || hidden || !auth.authReady || auth.isLoggedIn) return null;

  return (
    <Button
      variant="brand"
      size="sm"
      icon={Sparkles}
      onClick={() => setMode("fullscreen")}
      className="fixed right-4 bottom-[calc(var(--safe-bottom)+7.5rem)] z-nav h-11 animate-rise rounded-full peer-data-sign-in-panel:hidden"
    >
      {t(texts.openChat)}
    </Button>
  );
}
