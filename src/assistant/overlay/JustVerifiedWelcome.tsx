/*
 * Plays a timed welcome: message lines appear in stages, a row of confetti shows briefly, and the
 * buttons follow after one second. Three timers start on mount, and the last one ends the welcome
 * after 30 seconds just as the dismiss button does. Both endings run the same function, which
 * clears the just-verified mark before it tells the parent. Inside the native app the lines and
 * the button about installing are left out.
 */
import { Sparkles } from "lucide-react";
import { useEffect, useEffectEvent, useState } from "react";
import { clearJustVerified } from "@/accounts/verification/justVerified";
import { settings, WEB_APP_ORIGIN } from "@/core/settings";
import { isNative } from "@/platform/native/bridge";
import { Button } from "@/ui/actions/Button";
import { IconTile } from "@/ui/content/IconTile";
import { Halo } from "../companion/Halo";
import { detectCompanionLanguage } from "../companion/language";
import { StagedMessages } from "../companion/StagedMessages";
import { texts } from "./texts";

const CONTROLS_AFTER_MS = 1000;
const CONFETTI_MS = 2000;
const WELCOME_MS = 30_000;

interface JustVerifiedWelcomeProps {
  /**
   * When this is empty, the account line falls back to the plain "active" text and loses its bold
   * type.
   */
  zumiNumber: string;
  onDismiss: () => void;
}

/** Speaks the device's language: the new account has not chosen one yet. */
export function JustVerifiedWelcome({ zumiNumber, onDismiss }: JustVerifiedWelcomeProps) {
  const lang = detectCompanionLanguage();
  const { welcome } = texts;
  const [controlsShown, setControlsShown] = useState(false);
  const [confetti, setConfetti] = useState(true);
  const [installing, setInstalling] = useState(false);

  function end() {
    clearJustVerified();
    onDismiss();
  }

  // The effect event calls the `end` of the latest render, so the timer set on mount still reaches
  // the current `onDismiss`. Listing that callback as a dependency instead would restart all the
  // timers whenever the parent passes a new function, which OverlayPanel does on each render.
  const timeOut = useEffectEvent(end);
  useEffect(() => {
    const timers = [
      setTimeout(() => setControlsShown(true), CONTROLS_AFTER_MS),
      setTimeout(() => setConfetti(false), CONFETTI_MS),
      setTimeout(() => timeOut(), WELCOME_MS),
    ];
    // Without this, a welcome dismissed early would be ended a second time when its 30 seconds ran
    // out.
    return () => timers.forEach(clearTimeout);
  }, []);

  function install() {
    // The web app's own address stands in when no download URL is set. `noopener` keeps the opened
    // page from getting a handle on this window.
    window.open(settings.appDownloadUrl ?? WEB_APP_ORIGIN, "_blank", "noopener");
    setInstalling(true);
  }

  // Both branches give an object with `en` and `zh`, so the language is picked once, below.
  const account = zumiNumber ? welcome.number(zumiNumber) : welcome.active;
  const lines = [
    { id: "hello", text: welcome.hello[lang], delay: 0, bold: true },
    { id: "account", text: account[lang], delay: 1000, bold: zumiNumber !== "" },
    { id: "profile", text: welcome.profile[lang], delay: 2200 },
    { id: "assistant", text: welcome.assistant[lang], delay: 3600 },
    ...(isNative()
      ? []
      : [
          { id: "phone", text: welcome.phone[lang], delay: 5000 },
          { id: "anytime", text: welcome.anytime[lang], delay: 5500 },
        ]),
  ];

  return (
    <div className="relative mx-auto flex max-h-190 w-full max-w-narrow grow flex-col gap-6 short:gap-3 px-5 pt-5">
      {confetti && (
        <p
          aria-hidden
          className="absolute inset-x-0 top-7 short:top-3 z-1 animate-bounce text-center text-3xl [word-spacing:1.5rem]"
        >
          🎉 ✨ 🎊
        </p>
      )}
      <Halo className="mx-auto mt-13 short:mt-5 mb-4 short:mb-2">
        <IconTile icon={Sparkles} tone="brand" size="lg" className="rounded-full" />
      </Halo>
      <div role="log" className="flex grow flex-col gap-2.5">
        <StagedMessages messages={lines} />
      </div>
      {controlsShown && (
        <div className="sticky bottom-0 -mx-5 flex animate-rise flex-col gap-2 bg-canvas px-5 pt-2 pb-5 short:pb-2">
          {!isNative() && (
            <Button variant="brand" size="lg" onClick={install}>
              {welcome.install[lang]}
            </Button>
          )}
          {installing && <p className="text-center text-muted text-sm">{welcome.comeBack[lang]}</p>}
          <Button variant="ghost" onClick={end}>
            {welcome[isNative() ? "start" : "later"][lang]}
          </Button>
        </div>
      )}
    </div>
  );
}
