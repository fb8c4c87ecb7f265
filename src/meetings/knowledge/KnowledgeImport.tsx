import { FileUp, PenLine } from "lucide-react";
import { useId, useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { decodeText } from "../../../supabase/functions/_shared/catalogues/decodeText";
import { ingestText, type KnowledgeText, knowledgeQuery } from "./api";
import { refusals, textRule, texts } from "./texts";

const KNOWLEDGE_FILE_MAX_BYTES = 200_000;
const SHORTEST_TEXT = 5;
const EMPTY_DRAFT = { label: "", text: "" };

export function KnowledgeImport({ sessionId }: { sessionId: string }) {
  const t = useText(textRule);
  const formId = useId();
  const [writing, setWriting] = useState(false);
  const [draft, setDraft] = useState(EMPTY_DRAFT);
  const reportFailure = (error: unknown) =>
    toast.error(t(texts.importFailed), { description: explainFailure(error, refusals) });
  const ingestion = useExclusiveMutation({
    mutationFn: (text: KnowledgeText) => ingestText(sessionId, text),
    onSuccess({ chunks }) {
      toast.success(t(texts.imported(chunks)));
      setWriting(false);
      setDraft(EMPTY_DRAFT);
      void reloadQueries(knowledgeQuery(sessionId).queryKey);
    },
    onError: reportFailure,
  });

  function ingest(text: string, label: string, source_type: KnowledgeText["source_type"]) {
    if (text.trim().length < SHORTEST_TEXT) toast.error(t(texts.tooShort));
    else ingestion.mutate({ text, source_label: label.trim() || null, source_type });
  }

  const chooser = useFileChooser({ accept: ".txt,.md,.markdown" }, (file) => {
    if (!/\.(txt|md|markdown)$/i.test(file.name)) toast.error(t(texts.wrongFormat));
    else if (file.size > KNOWLEDGE_FILE_MAX_BYTES) toast.error(t(texts.tooLarge));
    else {
      const importBytes = (bytes: ArrayBuffer) =>
        ingest(decodeText(new Uint8Array(bytes)), file.name, "document");
      file.arrayBuffer().then(importBytes, reportFailure);
    }
  });

  return (
    <div className="grid grid-cols-2 gap-2">
      <Button variant="soft" icon={PenLine} onClick={() => setWriting(true)}>
        {t(texts.addText)}
      </Button>
      <Button
        variant="secondary"
        icon={FileUp}
        loading={ingestion.isPending && !writing}
        onClick={chooser.choose}
      >
        {t(texts.upload)}
      </Button>
      <p className="col-span-2 mt-1 text-center text-muted text-xs">{t(texts.formats)}</p>
      {chooser.input}
      <BottomSheet
        open={writing}
        onOpenChange={setWriting}
        dismissible={!ingestion.isPending}
        title={t(texts.sheetTitle)}
        footer={
          <Button type="submit" form={formId} loading={ingestion.isPending}>
            {t(texts.submit)}
          </Button>
        }
      >
        <Form id={formId} onSubmit={() => ingest(draft.text, draft.label, "manual")}>
          <Input
            aria-label={t(texts.label)}
            placeholder={t(texts.label)}
            maxLength={80}
            value={draft.label}
            onChange={(event) => setDraft({ ...draft, label: event.target.value })}
          />
          <Textarea
            aria-label={t(texts.sheetTitle)}
            placeholder={t(texts.text)}
            rows={8}
            value={draft.text}
            onChange={(event) => setDraft({ ...draft, text: event.target.value })}
          />
        </Form>
      </BottomSheet>
    </div>
  );
}
