/*
 * Draws the dialog that fills the window and picks its body from the companion's state: the guest
 * view, the registration card, the wait for an email or the welcome. The exits share one function,
 * which first finishes a running welcome and then applies the shrink step it was given. The back
 * and collapse buttons and Radix's own close request return to the floating size, while the close
 * button and the end of the welcome collapse to the dot.
 */
import { ChevronLeft, Minimize2, Sparkles, X } from "lucide-react";
import { Dialog } from "radix-ui";
import { useRef } from "react";
import { RegisterCard } from "@/accounts/register/RegisterCard";
import { clearJustVerified } from "@/accounts/verification/justVerified";
import { useLanguage } from "@/core/language/LanguageProvider";
import { IconButton } from "@/ui/actions/IconButton";
import { useNavigate } from "@/ui/frame/useNavigate";
import { ToastShelf } from "@/ui/overlays/ToastShelf";
import { useCloseOnBack } from "@/ui/overlays/useCloseOnBack";
import { AwaitedEmail } from "../awaiting/AwaitedEmail";
import { detectCompanionLanguage } from "../companion/language";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { MyAICompanionGuest } from "../guest/MyAICompanionGuest";
import { JustVerifiedWelcome } from "./JustVerifiedWelcome";
import { texts } from "./texts";

/** The open overlay, with the stage that the visitor is in. */
export default function OverlayPanel() {
  const navigate = useNavigate();
  const companion = useMyAICompanion();
  const { state, refCode } = companion;
  // The app's language is narrowed to the two that the companion has: whatever is not `zh` counts
  // as `en`.
  const lang = useLanguage().lang === "zh" ? "zh" : "en";
  // The button labels follow the device unless the app itself is in Chinese. With the app in
  // English on a device detected as `zh`, `lang` is `en` but the labels are Chinese.
  const labels = lang === "zh" ? lang : detectCompanionLanguage();
  const panel = useRef<HTMLDivElement>(null);

  // Runs `shrink` last, so the welcome is already finished when the size changes. If the welcome
  // ended itself, it has cleared the mark before this clears it again.
  function leave(shrink: () => void) {
    // Leaving ends a welcome, or the next reload would play it again.
    if (state === "just_verified") {
      clearJustVerified();
      companion.finishJustVerified();
    }
    companion.closeLoggedInOverlay();
    shrink();
  }
  // Relies on the companion being at full size, since it toggles. That holds because
  // MyAIFullscreenOverlay renders this panel only in that mode.
  const backToFloating = () => leave(companion.toggleFullscreen);
  const close = () => leave(companion.collapseToDot);
  // Shrinks first, or the dialog would still cover the login page after the navigation.
  function toLogin() {
    backToFloating();
    navigate("/login");
  }
  useCloseOnBack(true, backToFloating);

  // `open` is constant, so Radix can only ask to close, for example on Escape. The dialog goes
  // away when the companion's mode changes and the parent stops rendering this panel.
  return (
    <Dialog.Root open onOpenChange={backToFloating}>
      <Dialog.Portal>
        <Dialog.Overlay className="fixed inset-0 z-modal animate-fade-in bg-scrim backdrop-blur-sm" />
        <Dialog.Content
          ref={panel}
          aria-describedby={undefined}
          onOpenAutoFocus={(event) => {
            // Radix would otherwise focus the first control, here the back arrow. Focusing the
            // panel itself keeps the keyboard inside the dialog without singling out a button.
            event.preventDefault();
            panel.current?.focus();
          }}
          // The panel fills the window, so only a toast can be pressed outside it.
          onInteractOutside={(event) => event.preventDefault()}
          className="fixed inset-0 z-modal flex animate-pop-in flex-col bg-aurora bg-canvas pt-safe pb-safe outline-none sm:[animation-duration:500ms]"
        >
          <Dialog.Title className="sr-only">My AI fullscreen</Dialog.Title>
          <div className="grid h-13 shrink-0 grid-cols-[1fr_auto_1fr] items-center border-b px-1">
            <IconButton label={texts.back[labels]} icon={ChevronLeft} onClick={backToFloating} />
            <p aria-hidden className="flex items-center gap-1.5 text-title">
              <Sparkles className="size-4.5 text-accent" />
              My AI
            </p>
            <div className="flex justify-end">
              <IconButton label={texts.collapse[labels]} icon={Minimize2} onClick={backToFloating} />
              <IconButton label={texts.close[labels]} icon={X} onClick={close} />
            </div>
          </div>

          <div className="mx-auto flex min-h-0 w-full max-w-page grow flex-col overflow-y-auto">
            {state === "guest" && (
              <MyAICompanionGuest lang={lang} refCode={refCode} inviterName={companion.inviterName} />
            )}
            {state === "collect_email" && (
              <div className="m-auto w-full max-w-sm p-5">
                <RegisterCard
                  initialRefCode={refCode}
                  onRegistered={companion.setAwaitingEmail}
                  onSwitchToLogin={toLogin}
                />
              </div>
            )}
            {state === "awaiting" && (
              <div className="flex min-h-0 grow flex-col p-4">
                <AwaitedEmail onSignIn={toLogin} />
              </div>
            )}
            {state === "just_verified" && (
              <JustVerifiedWelcome zumiNumber={companion.auth.zumiNumber} onDismiss={close} />
            )}
          </div>
          <ToastShelf />
        </Dialog.Content>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
