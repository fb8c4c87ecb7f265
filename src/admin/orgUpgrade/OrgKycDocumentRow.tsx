import { useMutation } from "@tanstack/react-query";
import { Check, FileText } from "lucide-react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { Badge } from "@/ui/content/Badge";
import { IconTile } from "@/ui/content/IconTile";
import { FileSlot } from "../panelKit/controls/FileSlot";
import { RecordCard } from "../panelKit/display/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import { removeOrgKycDocument, uploadOrgKycDocument } from "./api";
import {
  ORG_KYC_DOC_ACCEPT,
  ORG_KYC_DOC_MAX_BYTES,
  type OrgKycDocument,
  type StoredDocument,
} from "./documents";
import { texts } from "./texts";

interface OrgKycDocumentRowProps {
  userId: string;
  document: OrgKycDocument;
  stored: StoredDocument | undefined;
  onChange(stored: StoredDocument | undefined): void;
}

export function OrgKycDocumentRow({ userId, document, stored, onChange }: OrgKycDocumentRowProps) {
  const t = useConsoleText();
  const upload = useMutation({
    mutationFn: (file: File) => uploadOrgKycDocument(userId, document.key, file),
    onSuccess: (uploaded) => onChange(uploaded),
    onError: (error) => toast.error(explainFailure(error)),
  });

  function choose(file: File) {
    if (file.size > ORG_KYC_DOC_MAX_BYTES) toast.error(t(texts.tooLarge));
    else upload.mutate(file);
  }

  function clear() {
    // A file that stays behind is in nobody's way.
    if (stored) void removeOrgKycDocument(stored);
    onChange(undefined);
  }

  return (
    <RecordCard
      label={t(document.label)}
      title={
        <>
          {t(document.label)} <span className="text-danger">*</span>
        </>
      }
      description={t(document.hint)}
      aside={
        stored ? (
          <Badge variant="success" icon={Check}>
            {t(texts.uploaded)}
          </Badge>
        ) : (
          <IconTile icon={FileText} tone="neutral" />
        )
      }
    >
      <FileSlot
        accept={ORG_KYC_DOC_ACCEPT}
        fileName={stored?.fileName}
        busy={upload.isPending}
        onChoose={choose}
        onClear={clear}
      />
    </RecordCard>
  );
}
