/*
 * Puts a chip under a picture, which opens a dialog for listing that picture on the mall. Whether
 * the dialog is open is kept here, and the dialog itself can change it. The message's metadata is
 * spread last into the asset data, so a field of the same name there wins over the ones set here.
 */
import { useState } from "react";
import type { ChatMessage } from "@/core/chat/messages";
import { useText } from "@/core/language/useText";
import { ListOnMallDialog } from "@/mall/listing/ListOnMallDialog";
import { Chip } from "@/ui/actions/Chip";
import { texts } from "./texts";

/** Stands under a picture that an image task made. */
export function ListOnMallChip({ message, pictureUrl }: { message: ChatMessage; pictureUrl: string }) {
  const t = useText();
  const [open, setOpen] = useState(false);
  return (
    <>
      <Chip onClick={() => setOpen(true)}>🛍 {t(texts.listOnMall)}</Chip>
      <ListOnMallDialog
        open={open}
        onOpenChange={setOpen}
        source={{
          source_message_id: message.id,
          asset_type: "image",
          cover_url: pictureUrl,
          asset_data: { generated_at: message.created_at, source: "chat_image_action", ...message.metadata },
          default_title: t(texts.imageWorkTitle),
        }}
      />
    </>
  );
}
