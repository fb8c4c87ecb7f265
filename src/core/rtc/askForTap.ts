import { toast } from "sonner";
import { pickText } from "../language/text";

const TOAST = "tap-for-sound";
const tapForSound = { en: "Tap anywhere to hear the sound", zh: "点一下屏幕，即可听到声音" };

/** Without a tap the browser refuses to play the others' sound. The media service starts it by itself at the next one. */
export function askForTap() {
  toast.info(pickText(tapForSound), { id: TOAST, duration: Infinity });
  addEventListener("pointerup", () => toast.dismiss(TOAST), { once: true, capture: true });
}
