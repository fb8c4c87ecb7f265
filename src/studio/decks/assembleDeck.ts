import { toast } from "sonner";
import { serverTime } from "@/core/async/serverClock";
import { explainFailure } from "@/core/backend/explainFailure";
import { pickText } from "@/core/language/text";
import { downloadFile } from "@/platform/download";
import { isNative } from "@/platform/native/bridge";
import { type Deck, deckFileName, storeDeckFile, updateDeck } from "./api";
import { texts } from "./texts";

export const ASSEMBLY_FAILURE = "client_assemble: ";

/**
 * Draws the file and stores it, which posts it in the chat. Answers whether that worked. Whoever has the deck on their
 * screen also gets the file on their device, and hears the outcome. Any other deck that fails stays handed over, and is
 * drawn when its chat is next opened.
 */
export async function assembleDeck(deck: Deck, isOnScreen: () => boolean): Promise<boolean> {
  try {
    const { buildDeck } = await import("./drawing/buildDeck");
    const specs = deck.slides.map((slide) => ({
      ...slide,
      image_url: slide.bg_image_url ?? slide.image_url,
    }));
    const { file, diagnostics } = await buildDeck(deck, specs);
    // The phone app's web view saves no files. There, the chat and the panel lead to the stored one.
    const download = () => isNative() || downloadFile(file, deckFileName(deck.topic));
    // Before it is stored, which may fail.
    const wasOnScreen = isOnScreen();
    if (wasOnScreen) download();
    await updateDeck(deck.id, {
      status: "done",
      progress_percent: 100,
      final_pptx_url: await storeDeckFile(deck, file),
      completed_at: serverTime(),
      metadata: { assemble_diagnostics: diagnostics },
    });
    const { failed_count, total_images, slides_without_picture } = diagnostics;
    if (!isOnScreen()) return true;
    // The chat has it drawn at once, and its panel may have opened only now.
    if (!wasOnScreen) download();
    if (failed_count > 0) toast.warning(pickText(texts.imagesFailed(failed_count, total_images)));
    else if (slides_without_picture > 0)
      toast.warning(pickText(texts.picturesMissing(slides_without_picture)));
    else toast.success(pickText(isNative() ? texts.generated(deck.slides.length) : texts.downloaded));
    return true;
  } catch (error) {
    if (!isOnScreen()) {
      console.warn("[studio/decks] drawing a deck failed:", error);
      return false;
    }
    const reason = explainFailure(error);
    toast.error(pickText(texts.assemblyFailed(reason)));
    await updateDeck(deck.id, {
      status: "failed",
      error_message: ASSEMBLY_FAILURE + reason.slice(0, 300),
    }).catch((unsaved) => console.warn("[studio/decks] noting the failure failed:", unsaved));
    return false;
  }
}
