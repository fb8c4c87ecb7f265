import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { IntentCard } from "@/core/intents/IntentCard";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { documentRequestSchema, generateDocument, generatedFileSchema } from "./api";
import { FileCard } from "./FileCard";
import { FormatTile } from "./FormatTile";
import { texts } from "./texts";

/** Both as they stand in a stored result. */
interface DocumentBubbleProps {
  file?: unknown;
  spec?: unknown;
}

/** A document that is ready to be written, or its file. A written file lasts only for this showing. */
export function DocumentBubble({ file, spec }: DocumentBubbleProps) {
  const t = useText();
  const request = documentRequestSchema.safeParse(spec).data;
  const format = request?.format ?? "pdf";

  const generation = useMutation({
    mutationFn: (wanted: object) => generateDocument(wanted, langCodeOf(readsChinese())),
    onError(error) {
      console.error("[assistant/documents] writing the document failed:", error);
      toast.error(t(texts.failed(explainFailure(error))));
    },
  });
  const heldFile = generation.data ?? generatedFileSchema.safeParse(file).data;

  return (
    <IntentCard>
      {heldFile ? (
        <FileCard file={heldFile} />
      ) : (
        <>
          <div className="flex items-center gap-3">
            <FormatTile format={format} />
            <p className="min-w-0 text-sm">{t(texts.ready(request?.doc_type, format.toUpperCase()))}</p>
          </div>
          <Button
            block
            size="sm"
            disabled={!request}
            loading={generation.isPending}
            onClick={() => request && generation.mutate(request)}
          >
            {t(texts.generate)}
          </Button>
        </>
      )}
    </IntentCard>
  );
}
