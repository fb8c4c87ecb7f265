import { useMutation } from "@tanstack/react-query";
import { Upload } from "lucide-react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { CardButton } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { Spinner } from "@/ui/frame/Spinner";
import type { MallListingSource } from "../listing/api";
import { mallTexts } from "../texts";
import { uploadCreatorAsset } from "./api";
import { assetTexts as texts } from "./texts";

const MAX_BYTES = 50 * 1024 * 1024;

export function UploadCard({ onUploaded }: { onUploaded: (source: MallListingSource) => void }) {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const userId = useAuthReady().accountId;
  const upload = useMutation({
    mutationFn: ({ owner, file }: { owner: string; file: File }) => uploadCreatorAsset(owner, file),
    onSuccess: (source) => onUploaded(source),
    onError: (error) => toast.error(t(texts.uploadFailed(explainFailure(error)))),
  });

  const chooser = useFileChooser({ accept: "image/*,video/*,audio/*" }, (file) => {
    if (!userId) askToSignIn(t(mallTexts.pleaseLogIn));
    else if (file.size > MAX_BYTES) toast.error(t(texts.tooLarge));
    else upload.mutate({ owner: userId, file });
  });

  return (
    <>
      {chooser.input}
      <CardButton
        variant="accent"
        disabled={upload.isPending}
        onClick={chooser.choose}
        className="flex items-center gap-3 border-accent/50 border-dashed"
      >
        <IconTile icon={Upload} tone="brand" />
        <span className="flex-1">
          <span className="block font-semibold">{t(upload.isPending ? texts.uploading : texts.upload)}</span>
          <span className="block text-muted text-sm">{t(texts.uploadHint)}</span>
        </span>
        {upload.isPending && <Spinner />}
      </CardButton>
    </>
  );
}
