import { toast } from "sonner";
import { useCopy } from "@/core/clipboard/useCopy";
import { useLanguage } from "@/core/language/LanguageProvider";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { downloadFile } from "@/platform/download";
import { isNative } from "@/platform/native/bridge";
import { shareBySystem } from "@/platform/systemShare";
import { buildShareCard } from "./shareCard";
import type { SharePayload } from "./sharePayload";
import type { ShareTarget } from "./shareTargets";
import { texts } from "./texts";

/** What the buttons of the share sheet do. `onShared` follows a share that the system completed. */
export function useShareActions(payload: SharePayload, zumiNumber: string | null, onShared: () => void) {
  const t = useText("translated");
  const copy = useCopy("translated");
  const { lang } = useLanguage();

  const copyLink = (done: Text = texts.copied) => copy(payload.url, done);

  /** False when the system could not share, and another way is needed. A user who cancels needs none. */
  async function offerToSystem(files?: File[]): Promise<boolean> {
    const outcome = await shareBySystem({
      title: payload.title,
      text: payload.text,
      url: payload.url,
      files,
    });
    if (outcome === "shared") onShared();
    return outcome !== "failed";
  }

  async function deliverCard(mode: "share" | "save") {
    const card = await buildShareCard(payload, lang, zumiNumber);
    if (!card) return void toast.error(t(texts.cardFailed));
    const file = new File([card], `zumi-share-${Date.now()}.png`, { type: "image/png" });
    // The phone app's web view saves no files, but the phone's share sheet does.
    if ((mode === "share" || isNative()) && (await offerToSystem([file]))) return;
    if (isNative()) return void toast.error(t(texts.cardUnsaved));
    downloadFile(file, file.name);
    toast.success(t(texts.cardSaved));
  }

  function shareTo({ link }: ShareTarget) {
    if (!link) return void copyLink(texts.copiedForWeChat);
    try {
      window.open(link(payload), "_blank", "noopener,noreferrer");
    } catch {
      location.assign(link(payload));
    }
  }

  return {
    shareTo,
    shareCard: () => deliverCard("share"),
    saveImage: () => deliverCard("save"),
    shareBySystem: async () => (await offerToSystem()) || copyLink(),
    copyLink: () => copyLink(),
  };
}
