import { useMutation } from "@tanstack/react-query";
import { IdCard } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { currentUserId } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { IconTile } from "@/ui/content/IconTile";
import { Page } from "@/ui/frame/Page";
import { Section } from "@/ui/frame/Section";
import { PrivacyNote } from "../PrivacyNote";
import { KYC_PATHS } from "../paths";
import { StepDone } from "../StepDone";
import { TestModeBanner } from "../TestModeBanner";
import { texts } from "../texts";
import { submitDocument } from "./api";
import { DOCUMENT_MAX_BYTES, DOCUMENT_TYPES, type DocumentType } from "./documents";
import { documentTexts, textRule } from "./texts";
import { UploadArea } from "./UploadArea";

export default function KycDocumentPage() {
  const t = useText(textRule);
  const askToSignIn = useAskToSignIn();
  const [type, setType] = useState<DocumentType>("passport");
  const submission = useMutation({
    mutationFn: ({ userId, file }: { userId: string; file: File }) => submitDocument(userId, type, file),
    onSuccess: ({ auto_approved }) =>
      toast.success(t(auto_approved ? documentTexts.approvedToast : documentTexts.pendingToast)),
    onError: (error) => toast.error(t(documentTexts.failed), { description: explainFailure(error) }),
  });

  async function choose(file: File) {
    const userId = await currentUserId();
    if (!userId) askToSignIn(t(texts.signInFirst));
    else if (file.size > DOCUMENT_MAX_BYTES) toast.error(t(documentTexts.tooLarge));
    else submission.mutate({ userId, file });
  }

  return (
    <Page
      width="narrow"
      title={t(texts.idDocument)}
      leading={<IconTile icon={IdCard} size="sm" />}
      backFallback={KYC_PATHS.hub}
    >
      <TestModeBanner>{t(documentTexts.testMode)}</TestModeBanner>
      {submission.isSuccess ? (
        <StepDone
          title={t(
            submission.data.status === "auto_approved" ? documentTexts.approved : documentTexts.pending,
          )}
          description={submission.data.path}
          action={<ButtonLink to={KYC_PATHS.hub}>{t(documentTexts.backToHub)}</ButtonLink>}
        />
      ) : (
        <>
          <Section title={t(documentTexts.type)}>
            <SegmentedControl
              label={t(documentTexts.type)}
              options={DOCUMENT_TYPES.map((value) => ({ value, label: t(documentTexts.types[value]) }))}
              value={type}
              onValueChange={setType}
              disabled={submission.isPending}
            />
          </Section>
          <UploadArea busy={submission.isPending} onChoose={choose} />
          <PrivacyNote>{t(documentTexts.privacy)}</PrivacyNote>
        </>
      )}
    </Page>
  );
}
