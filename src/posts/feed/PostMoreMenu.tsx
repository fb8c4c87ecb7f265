import { useMutation } from "@tanstack/react-query";
import { Ellipsis, Trash2 } from "lucide-react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { confirm } from "@/ui/overlays/confirm";
import { Menu, MenuItem } from "@/ui/overlays/Menu";
import { takingBackFrom } from "../outside/platforms";
import { deletePost, outsidePlatformsOf } from "./api";
import { textRule, texts } from "./texts";

interface PostMoreMenuProps {
  postId: string;
  postUserId: string | null;
  /** For a list other than the feeds, which drop a deleted post by themselves. */
  onDeleted?: (postId: string) => void;
  triggerClassName?: string;
}

/** The author's menu of a post. Anyone else sees nothing. */
export function PostMoreMenu({ postId, postUserId, onDeleted, triggerClassName }: PostMoreMenuProps) {
  const t = useText(textRule);
  const { accountId } = useAuthReady();
  const tellFailure = (error: unknown) =>
    toast.error(t(texts.deleteFailed), { description: explainFailure(error) });
  const remove = useMutation({
    mutationFn: () => deletePost(postId),
    onSuccess() {
      toast.success(t(texts.deleted));
      onDeleted?.(postId);
    },
    onError: tellFailure,
  });

  async function askAndRemove(outsidePlatforms: string[]) {
    const { gone, kept } = takingBackFrom(outsidePlatforms);
    const description = [texts.deleteIsFinal, gone && texts.goneFrom(gone), kept && texts.staysOn(kept)];
    const confirmed = await confirm({
      title: t(texts.confirmDelete),
      description: description
        .flatMap((text) => text || [])
        .map(t)
        .join(" "),
      confirmLabel: t(texts.delete),
      danger: true,
    });
    if (confirmed) remove.mutate();
  }
  const question = useMutation({
    mutationFn: () => outsidePlatformsOf(postId),
    onSuccess: (platforms) => void askAndRemove(platforms),
    onError: tellFailure,
  });
  if (!accountId || accountId !== postUserId) return null;

  return (
    <Menu
      trigger={
        <IconButton
          label={t(texts.more)}
          icon={Ellipsis}
          size="sm"
          loading={question.isPending || remove.isPending}
          className={triggerClassName}
        />
      }
    >
      <MenuItem icon={Trash2} danger onSelect={() => question.mutate()}>
        {t(texts.delete)}
      </MenuItem>
    </Menu>
  );
}
