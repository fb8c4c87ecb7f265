/*
 * Uploads a chosen image, video or audio file and turns it into a work that can be listed. The
 * chooser checks login and size, then starts the mutation. When the upload ends, the result goes
 * to `onUploaded` if the card is still mounted and the callback is given; otherwise `keep` stores
 * it as a work, so the upload isn't lost.
 */
import { useMutation } from "@tanstack/react-query";
import { Upload } from "lucide-react";
import { useEffect, useRef } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { CardButton } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { Spinner } from "@/ui/frame/Spinner";
import { type MallListingSource, storeWork } from "../listing/api";
import { reloadMall } from "../queries";
import { mallTexts } from "../texts";
import { uploadCreatorAsset } from "./api";
import { assetTexts as texts } from "./texts";

/**
 * 52,428,800 bytes. A file of exactly this size is accepted, as the test is for greater than.
 */
const MAX_BYTES = 50 * 1024 * 1024;

interface UploadCardProps {
  /** Undefined while the user is at other work. */
  onUploaded: ((source: MallListingSource) => void) | undefined;
}

export function UploadCard({ onUploaded }: UploadCardProps) {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const userId = useAuthReady().accountId;
  // A ref and not state, because the upload's callback has to read the current value after the
  // card may have been unmounted. It tells whether the card is mounted: in a hidden tab that stays
  // mounted it is still true.
  const isShown = useRef(false);
  useEffect(() => {
    // Set in the effect and not just as the initial value, because React's Strict Mode runs the
    // cleanup once and then the effect again in development.
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  /** A large film takes minutes. Whoever has gone on meanwhile lists it later. */
  async function keep(owner: string, source: MallListingSource) {
    // Awaited before the message, so success is reported only once the work is stored. If this
    // rejects, the mutation's `onError` reports it as a failed upload.
    await storeWork(owner, source, source.default_title ?? "");
    void reloadMall();
    toast.success(t(texts.uploadedMeanwhile));
  }

  const upload = useMutation({
    // The owner travels with the file, so `keep` later stores the work for the account that
    // started the upload, even if another one is signed in by then.
    mutationFn: ({ owner, file }: { owner: string; file: File }) => uploadCreatorAsset(owner, file),
    onSuccess: (source, { owner }) =>
      isShown.current && onUploaded ? onUploaded(source) : keep(owner, source),
    onError: (error) => toast.error(t(texts.uploadFailed(explainFailure(error)))),
  });

  const chooser = useFileChooser({ accept: "image/*,video/*,audio/*" }, (file) => {
    // Checked after the file is chosen, so a signed-out user can open the chooser but nothing is
    // sent.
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
