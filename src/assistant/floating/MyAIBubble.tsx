import { Sparkles } from "lucide-react";
import { useMatch } from "react-router";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { useFloatingButtonPrefs } from "./floatingButtonPrefs";
import { texts } from "./texts";

/** A guest's way into the companion's overlay. It gives way to a sign-in panel that stands before it. */
export function MyAIBubble() {
  const t = useText();
  const { auth, hidden, setMode } = useMyAICompanion();
  const { showMyAI } = useFloatingButtonPrefs();
  const onHome = useMatch("/home") !== null;
  if (!onHome || !showMyAI || hidden || !auth.authReady || auth.isLoggedIn) return null;

  return (
    <Button
      variant="brand"
      size="sm"
      icon={Sparkles}
      onClick={() => setMode("fullscreen")}
      className="my-2 min-w-11 shrink rounded-full px-2.5 peer-data-panel:hidden"
    >
      <span className="truncate max-[24rem]:sr-only">{t(texts.openChat)}</span>
    </Button>
  );
}
