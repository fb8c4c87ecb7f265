/*
 * Lets an admin choose an image for one contestant, compresses it, stores it and reloads the
 * arena. The button's label and spinner follow the mutation, and the avatar shows the URL passed
 * in by the parent.
 */
import { Upload } from "lucide-react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Avatar } from "@/ui/content/Avatar";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { reloadArena } from "../../season/api";
import { saveContestantPhoto } from "./api";
import { compressContestantPhoto } from "./compressContestantPhoto";
import { photoTexts as texts } from "./texts";
import { reportContestantFailure } from "./useContestantChange";

export function ContestantPhotoUpload({
  contestantId,
  currentUrl,
}: {
  contestantId: string;
  currentUrl: string | null;
}) {
  const t = useText();
  // Compression runs inside the mutation, so an undrawable or too small picture reaches the same
  // onError as a failed upload.
  const upload = useExclusiveMutation({
    mutationFn: async (file: File) => saveContestantPhoto(contestantId, await compressContestantPhoto(file)),
    onError: (error) => reportContestantFailure(error, t(texts.failed)),
    onSuccess: () => {
      toast.success(t(texts.updated));
      return reloadArena();
    },
  });
  // The accept filter is only a hint to the browser's file dialog, so the type is checked again. A
  // file with an empty type is turned away as well.
  const { input, choose } = useFileChooser({ accept: "image/*" }, (file) =>
    file.type.startsWith("image/") ? upload.mutate(file) : toast.error(t(texts.notImage)),
  );
  const idleLabel = currentUrl ? texts.replace : texts.upload;

  return (
    <div className="flex shrink-0 items-center gap-3">
      <Avatar src={currentUrl} fallback="—" />
      <Button size="sm" variant="secondary" icon={Upload} loading={upload.isPending} onClick={choose}>
        {t(upload.isPending ? texts.uploading : idleLabel)}
      </Button>
      {input}
    </div>
  );
}
