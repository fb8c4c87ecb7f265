import { toast } from "sonner";
import { useLanguage } from "@/core/language/LanguageProvider";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { copyText } from "@/platform/clipboard";
import { downloadFile } from "@/platform/download";
import { buildShareCard } from "./shareCard";
import type { SharePayload } from "./sharePayload";
import type { ShareTarget } from "./shareTargets";
import { texts } from "./texts";

/** What the buttons of the share sheet do. `onShared` follows a share that the system completed. */
export function useShareActions(payload: SharePayload, zumiNumber: string | null, onShared: () => void) {
  const t = useText("translated");
  const { lang } = useLanguage();

  async function copyLink(success: Text = texts.copied) {
    if (await copyText(payload.url)) toast.success(t(success));
    else toast.error(t(texts.copyFailed));
  }

  /** False when the system could not share, and another way is needed. A user who cancels needs none. */
  async function offerToSystem(files?: File[]): Promise<boolean> {
    if (!navigator.share || (files && !navigator.canShare?.({ files }))) return false;
    try {
      await navigator.share({ title: payload.title, text: payload.text, url: payload.url, files });
      onShared();
      return true;
    } catch (error) {
      return error instanceof DOMException && error.name === "AbortError";
    }
  }

  async function deliverCard(mode: "share" | "save") {
    const card = await buildShareCard(payload, lang, zumiNumber);
    if (!card) return void toast.error(t(texts.cardFailed));
    const file = new File([card], `zumi-share-${Date.now()}.png`, { type: "image/png" });
    if (mode === "share" && (await offerToSystem([file]))) return;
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
