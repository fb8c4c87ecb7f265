import { CircleCheck } from "lucide-react";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { Dialog } from "@/ui/overlays/Dialog";
import { textRule, texts } from "./texts";

interface SignatureDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  version: string;
  signedAt: string | null;
}

export function SignatureDialog({ open, onOpenChange, version, signedAt }: SignatureDialogProps) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  return (
    <Dialog
      open={open}
      onOpenChange={onOpenChange}
      title={
        <>
          <CircleCheck aria-hidden className="text-success" />
          {t(texts.signedTitle)}
        </>
      }
      description={t(texts.signedLine(version))}
      footer={
        <Button variant="secondary" onClick={() => onOpenChange(false)}>
          {t(texts.close)}
        </Button>
      }
    >
      <Card variant="inset">
        <DetailList>
          <Detail label={t(texts.version)}>{version}</Detail>
          <Detail label={t(texts.signedAt)}>{signedAt ? formatDate(signedAt, "dateTime") : "—"}</Detail>
        </DetailList>
      </Card>
    </Dialog>
  );
}
