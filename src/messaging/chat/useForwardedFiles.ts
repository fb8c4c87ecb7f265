import { useEffect, useEffectEvent } from "react";
import { declineForwardedFiles, forgetForwardedShare, readForwardedFiles } from "@/core/chat/forwardedShare";
import { useText } from "@/core/language/useText";
import { confirm } from "@/ui/overlays/confirm";
import { senderOf } from "../send/chatSender";
import type { OpenChat } from "./openChat";
import { texts } from "./texts";

/** Offers to send the files that the user has shared to this chat. A text waits in the composer instead. */
export function useForwardedFiles(chat: OpenChat, burnMode: boolean): void {
  const t = useText();

  const offer = useEffectEvent(async () => {
    const files = await readForwardedFiles(chat.me, chat.conv.id);
    if (files.length === 0) return;
    const title = t(texts.sendFilesQuestion(files.map(({ name }) => name).join(", ")));
    const agreed = await confirm({ title, confirmLabel: t(texts.send) });
    if (!agreed) return declineForwardedFiles(chat.me);
    await forgetForwardedShare(chat.me);
    const { sendFile } = senderOf(chat.conv.id, chat.me);
    for (const file of files) void sendFile(file, file.type.startsWith("image/"), burnMode);
  });
  // Until then, it may yet turn out to be the one with Zumi Feedback, which takes no messages.
  const isKnown = chat.members.length > 0;
  useEffect(() => void (isKnown && offer()), [isKnown]);
}
