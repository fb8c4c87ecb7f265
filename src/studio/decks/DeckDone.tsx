/*
 * Shows a finished deck: a line on its slide count, the counts from its last assembly, and a grid
 * of buttons for what can be done next. The stored metadata is parsed before use, and the counts
 * are left out when it does not fit. Building again, starting another and closing are handed to
 * the parent through callbacks, while fetching the stored file again is done here.
 */
import { Download, RefreshCw } from "lucide-react";
import type { ReactNode } from "react";
import * as z from "zod/mini";
import { useText } from "@/core/language/useText";
import { ListOnMallButton } from "@/mall/listing/ListOnMallButton";
import { downloadFromAddress, downloadStored } from "@/platform/download";
import { Button } from "@/ui/actions/Button";
import { Alert, AlertDescription, AlertTitle } from "@/ui/content/Alert";
import { panelTexts } from "../tasks/panelTexts";
import { type Deck, deckFileName } from "./api";
import { texts } from "./texts";

/**
 * Metadata is stored as free JSON, so its shape is checked here. A missing or wrong field fails
 * the whole parse, except slides_without_picture, which falls back to 0 so that metadata without
 * that count is still shown.
 */
const metadataSchema = z.object({
  assemble_diagnostics: z.object({
    succeeded: z.number(),
    total_images: z.number(),
    composed_slides: z.number(),
    expected_slides: z.number(),
    failed_samples: z.array(z.object({ url: z.string() })),
    slides_without_picture: z.catch(z.number(), 0),
  }),
});

function Diagnostics({ metadata }: { metadata: unknown }) {
  const t = useText();
  // A failed parse carries no data, so null or foreign metadata shows nothing and does not throw.
  const found = metadataSchema.safeParse(metadata).data?.assemble_diagnostics;
  if (!found) return null;
  // The set drops repeated addresses, because each text is also the React key of its line: two
  // samples with the same address give one line.
  const failures = new Set(found.failed_samples.map(({ url }) => `…${url}`));
  const { slides_without_picture: missing } = found;
  return (
    <Alert variant={failures.size > 0 || missing > 0 ? "warning" : "success"}>
      <AlertTitle>{t(texts.diagnostics)}</AlertTitle>
      <AlertDescription>
        {t(texts.counts(found.succeeded, found.total_images, found.composed_slides, found.expected_slides))}
        {missing > 0 && <span className="block">{t(texts.withoutPicture(missing))}</span>}
        {[...failures].map((failure) => (
          <span key={failure} className="block break-all text-xs">
            {failure}
          </span>
        ))}
      </AlertDescription>
    </Alert>
  );
}

/**
 * Tries the stored file first and falls back to the plain address when that throws. The fallback
 * is outside the try, so an error it throws reaches the caller.
 */
async function redownload(address: string, topic: string) {
  const name = deckFileName(topic);
  try {
    await downloadStored(address, name);
  } catch {
    downloadFromAddress(address, name);
  }
}

interface DeckDoneProps {
  deck: Deck;
  building: boolean;
  isDownloaded: boolean;
  /**
   * May be an empty node. The last button spans both columns when its place in the grid is odd:
   * with no file and nothing here it is the third child and fills its row, with a button here it
   * is the fourth and does not.
   */
  editAgain: ReactNode;
  onReassemble: () => void;
  onMakeAnother: () => void;
  onClose: () => void;
}

export function DeckDone({
  deck,
  building,
  isDownloaded,
  editAgain,
  onReassemble,
  onMakeAnother,
  onClose,
}: DeckDoneProps) {
  const t = useText();
  // Without a stored file both the download button and the mall listing are left out, since each
  // needs its address.
  const { id, task_id, topic, slides, final_pptx_url: file } = deck;
  return (
    <>
      <p className="text-sm">{t((isDownloaded ? texts.downloadedToo : texts.generated)(slides.length))}</p>
      <Diagnostics metadata={deck.metadata} />
      <div className="grid grid-cols-2 gap-2">
        {file && (
          <Button size="sm" icon={Download} onClick={() => redownload(file, topic)}>
            {t(texts.redownload)}
          </Button>
        )}
        <Button size="sm" variant="outline" icon={RefreshCw} loading={building} onClick={onReassemble}>
          {t(texts.reassemble)}
        </Button>
        {editAgain}
        <Button size="sm" variant="outline" onClick={onMakeAnother}>
          {t(panelTexts.makeAnother)}
        </Button>
        {file && (
          <ListOnMallButton
            assetType="ppt"
            coverUrl={slides[0]?.image_url ?? null}
            title={topic}
            metadata={{ task_id, project_id: id, slide_count: slides.length, file_url: file }}
          />
        )}
        <Button size="sm" variant="secondary" className="last:odd:col-span-2" onClick={onClose}>
          {t(panelTexts.done)}
        </Button>
      </div>
    </>
  );
}
