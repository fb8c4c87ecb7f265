import { useMutation } from "@tanstack/react-query";
import { Ellipsis, Trash2 } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { queryClient } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { Menu, MenuItem } from "@/ui/overlays/Menu";
import { OVER_PICTURE } from "../liveRoom/LiveBadges";
import { deleteLiveRoom, roomsOnAirQuery } from "./api";
import { textRule, texts } from "./texts";

export function LiveRoomHostMenu({ roomId }: { roomId: string }) {
  const t = useText(textRule);
  const [asking, setAsking] = useState(false);
  const remove = useMutation({
    mutationFn: () => deleteLiveRoom(roomId),
    onSuccess() {
      toast.success(t(texts.deleted));
      queryClient.setQueryData(roomsOnAirQuery.queryKey, (rooms) => rooms?.filter(({ id }) => id !== roomId));
    },
    onError: (error) => toast.error(t(texts.deleteFailed) + explainFailure(error)),
  });

  return (
    <>
      <Menu trigger={<IconButton label={t(texts.more)} icon={Ellipsis} size="sm" className={OVER_PICTURE} />}>
        <MenuItem icon={Trash2} danger onSelect={() => setAsking(true)}>
          {t(texts.delete)}
        </MenuItem>
      </Menu>
      <ConfirmDialog
        open={asking}
        onOpenChange={setAsking}
        title={t(texts.question)}
        description={t(texts.isFinal)}
        confirmLabel={t(texts.confirm)}
        danger
        loading={remove.isPending}
        onConfirm={() => remove.mutate()}
      />
    </>
  );
}
