/*
 * Lets the user pick a picture, shows it at once from a local object URL, uploads it and hands the
 * stored address to the parent. The single `preview` state drives the view: null shows the
 * chooser, otherwise the picture with its progress or success line. `upload` checks the size, then
 * the session, and only then shows a preview. `latest` ties each upload to the present choice, so
 * one that was abandoned by `chooseAnother` cannot change the preview or select a photo when it
 * finishes.
 */
import { Upload } from "lucide-react";
import { useEffect, useState } from "react";
import { toast } from "sonner";
import { createLatest } from "@/core/async/latest";
import { currentUserId } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { uploadAvatarPicture } from "@/core/avatar/uploadAvatarPicture";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { Spinner } from "@/ui/frame/Spinner";
import { texts } from "./texts";

/**
 * In bytes: 5 * 1024 * 1024 = 5,242,880. A file of exactly this size still passes, since only a
 * larger one is refused.
 */
const LARGEST_PHOTO = 5 * 1024 * 1024;

interface UploadTabProps {
  onPhotoSelect: (address: string) => void;
  onUploadingChange: (uploading: boolean) => void;
}

export function UploadTab({ onPhotoSelect, onUploadingChange }: UploadTabProps) {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const [preview, setPreview] = useState<{ address: string; uploading: boolean } | null>(null);
  // React calls `createLatest` once as the state's initializer, so every render shares one
  // tracker.
  const [latest] = useState(createLatest);
  const chooser = useFileChooser({ accept: "image/*" }, upload);

  const uploading = preview?.uploading ?? false;
  // The cleanup reports false, so the parent does not go on seeing an upload in progress after
  // this tab is unmounted.
  useEffect(() => {
    onUploadingChange(uploading);
    return () => onUploadingChange(false);
  }, [uploading, onUploadingChange]);

  async function upload(file: File) {
    if (file.size > LARGEST_PHOTO) return toast.error(t(texts.tooLarge));
    const userId = await currentUserId();
    if (!userId) return askToSignIn(t(texts.signIn));

    // Begun only after the checks, so a file that is too large or a missing session leaves a
    // running upload alone.
    const isCurrent = latest.begin();
    const local = URL.createObjectURL(file);
    setPreview({ address: local, uploading: true });
    try {
      const address = await uploadAvatarPicture(`${userId}/avatar`, file, "jpg");
      // This return still passes through `finally`, so the local URL is released for an abandoned
      // upload too.
      if (!isCurrent()) return;
      setPreview({ address, uploading: false });
      onPhotoSelect(address);
    } catch (error) {
      console.error("[assistant/avatarEditor] the upload failed:", error);
      toast.error(t(texts.uploadFailed), { description: explainFailure(error) });
      // An abandoned upload that fails still shows its toast, but must not clear the preview of a
      // newer choice.
      if (isCurrent()) setPreview(null);
    } finally {
      URL.revokeObjectURL(local);
    }
  }

  function chooseAnother() {
    latest.cancel();
    setPreview(null);
  }

  return (
    <div className="flex flex-col items-center gap-1 py-6 text-center">
      {chooser.input}
      {preview ? (
        <>
          <img
            src={preview.address}
            alt=""
            className="mb-3 size-32 rounded-full border bg-fill object-cover"
          />
          <p role="status" className="flex items-center gap-2 font-medium">
            {uploading && <Spinner />}
            {uploading ? t(texts.uploading) : <span className="text-success">✓ {t(texts.uploaded)}</span>}
          </p>
          <Button variant="link" onClick={chooseAnother}>
            {t(texts.chooseAnother)}
          </Button>
        </>
      ) : (
        <>
          <button
            type="button"
            aria-label={t(texts.uploadPhoto)}
            onClick={chooser.choose}
            className="mb-3 flex size-32 flex-col items-center justify-center gap-2.5 rounded-full border-2 border-line-strong border-dashed text-muted transition hover:border-accent hover:text-accent"
          >
            <Upload aria-hidden className="size-7" />
            <Badge variant="success">FREE</Badge>
          </button>
          <p className="font-medium">{t(texts.uploadPhoto)}</p>
          <p className="text-muted text-sm">{t(texts.uploadIsFree)}</p>
        </>
      )}
    </div>
  );
}
