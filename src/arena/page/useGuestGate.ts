import { useText } from "@/core/language/useText";
import { deviceStore } from "@/platform/deviceStore";
import { useNavigate } from "@/ui/frame/useNavigate";
import { confirm } from "@/ui/overlays/confirm";
import { registerTexts as texts } from "./texts";

/** Gives a check that lets anyone pass but a guest device, which it asks to register instead. */
export function useGuestGate() {
  const t = useText();
  const navigate = useNavigate();

  async function askToRegister() {
    const agreed = await confirm({
      title: t(texts.title),
      description: t(texts.description),
      cancelLabel: t(texts.browse),
      confirmLabel: t(texts.register),
    });
    if (agreed) await navigate("/register");
  }

  return function passesGuestGate() {
    const isGuest = deviceStore.get("is_guest") === "true";
    if (isGuest) void askToRegister();
    return !isGuest;
  };
}
