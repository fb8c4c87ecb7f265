import { toast } from "sonner";
import { serverTime } from "@/core/async/serverClock";
import { explainFailure } from "@/core/backend/explainFailure";
import { pickText } from "@/core/language/text";
import { downloadFile } from "@/platform/download";
import { type Deck, deckFileName, storeDeckFile, updateDeck } from "./api";
import { texts } from "./texts";

export const ASSEMBLY_FAILURE = "client_assemble: ";

/** Draws the file, hands it to the user and stores it. Tells the user the outcome, and answers whether it worked. */
export async function assembleDeck(deck: Deck): Promise<boolean> {
  try {
    const { buildDeck } = await import("./drawing/buildDeck");
    const specs = deck.slides.map((slide) => ({
      ...slide,
      image_url: slide.bg_image_url ?? slide.image_url,
    }));
    const { file, diagnostics } = await buildDeck(deck, specs);
    downloadFile(file, deckFileName(deck.topic));
    await updateDeck(deck.id, {
      status: "done",
      progress_percent: 100,
      final_pptx_url: await storeDeckFile(deck, file),
      completed_at: serverTime(),
      metadata: { assemble_diagnostics: diagnostics },
    });
    const { failed_count, total_images } = diagnostics;
    if (failed_count > 0) toast.warning(pickText(texts.imagesFailed(failed_count, total_images)));
    else toast.success(pickText(texts.downloaded));
    return true;
  } catch (error) {
    const reason = explainFailure(error);
    toast.error(pickText(texts.assemblyFailed(reason)));
    await updateDeck(deck.id, {
      status: "failed",
      error_message: ASSEMBLY_FAILURE + reason.slice(0, 300),
    }).catch((unsaved) => console.warn("[studio/decks] noting the failure failed:", unsaved));
    return false;
  }
}
