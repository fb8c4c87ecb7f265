/*
 * Gives each key of the composer's attachment panel its action: opening a picker, asking for a
 * call, sending a location, contact or poll, copying the newest text, or opening the money dialog.
 * Messages leave through the handleSend that is passed in, pickers and calls through callbacks, so
 * the only state kept here is that of the money dialog. The returned dialogs have to be rendered
 * for a transfer or red packet to show anything.
 */
import { lazy, useState } from "react";
import { toast } from "sonner";
import { textForms } from "@/core/chat/conventions";
import { newChatPath } from "@/core/chat/paths";
import { useCopy } from "@/core/clipboard/useCopy";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { useNavigate } from "@/ui/frame/useNavigate";
import { confirm } from "@/ui/overlays/confirm";
import type { TransferMode } from "@/wallet/send/api";
import type { ComposerActionKey } from "../../composer/attachmentItems";
import type { HandleSend } from "../../send/useChatSend";
import { chatTitle, type OpenChat } from "../openChat";
import type { Timeline } from "../timeline/timeline";
import { newestText } from "./newestText";
import { texts } from "./texts";
import type { CallAction } from "./useChatCalls";
import type { Picker } from "./useFilePickers";

/**
 * The dialog's code is fetched when it is first drawn, which happens only after a money action.
 */
const SendMoneyDialog = lazy(() => import("./SendMoneyDialog"));

const POSITION_TIMEOUT_MS = 8000;
/**
 * The loading toast and the failure toast share this id, so the second replaces the first instead
 * of standing beside it.
 */
const LOCATING_TOAST = "geo";

interface ComposerActionsInput {
  chat: OpenChat;
  timeline: Timeline;
  handleSend: HandleSend;
  openPicker: (picker: Picker) => void;
  onCall: (action: CallAction) => void;
}

/** What the buttons of the composer's attachment panel do. */
export function useComposerActions({ chat, timeline, handleSend, openPicker, onCall }: ComposerActionsInput) {
  const t = useText();
  const copy = useCopy();
  const navigate = useNavigate();
  // Null until the first money action, and again when the dialog fails to load. Closing only turns
  // open to false and keeps the mode, so the dialog stays mounted.
  const [money, setMoney] = useState<{ mode: TransferMode; open: boolean } | null>(null);
  const peerNumber = chat.directPeer?.zumi_number;

  async function sendLocation() {
    if (!navigator.geolocation) return toast.error(t(texts.noGeolocation));
    // The question comes before the position is asked for, so a refusal means that nothing is
    // located. My AI's chat goes without it.
    if (!chat.isMyAI) {
      const title = t(texts.sendLocationQuestion(chatTitle(chat, t)));
      const question = { title, description: t(texts.locationIsExact), confirmLabel: t(texts.send) };
      if (!(await confirm(question))) return;
    }

    toast.loading(t(texts.locating), { id: LOCATING_TOAST });
    // The position arrives in a callback, after sendLocation has returned; the message is sent
    // from there.
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => {
        toast.dismiss(LOCATING_TOAST);
        void handleSend(textForms.location(coords.latitude, coords.longitude));
      },
      () => toast.error(t(texts.noLocation), { id: LOCATING_TOAST }),
      { timeout: POSITION_TIMEOUT_MS },
    );
  }

  async function copyNewest() {
    const text = newestText(timeline.get());
    if (!text) toast.info(t(texts.nothingToCopy));
    else await copy(text, texts.copied, texts.copyFailed);
  }

  function sendMoney(mode: TransferMode) {
    // Without a peer number there is nobody to pay, so a toast explains this and the dialog stays
    // shut.
    if (!peerNumber) toast.info(t(mode === "redpacket" ? texts.noGroupRedPacket : texts.noGroupTransfer));
    else setMoney({ mode, open: true });
  }

  const actions: Record<ComposerActionKey, () => unknown> = {
    photo: () => openPicker("photo"),
    camera: () => openPicker("camera"),
    file: () => openPicker("file"),
    voice_call: () => onCall("voice_call"),
    video_call: () => onCall("video_call"),
    translate_call: () => onCall("translate_call"),
    redpacket: () => sendMoney("redpacket"),
    transfer: () => sendMoney("transfer"),
    location: sendLocation,
    // Without a peer's number there is no contact to send, and the button leads to the new chat
    // page instead.
    contact: () => (peerNumber ? handleSend(t(textForms.contact(peerNumber))) : navigate(newChatPath())),
    favorite: copyNewest,
    poll: () => handleSend(t(textForms.poll)),
  };

  const dialogs = money && chat.directPeer && (
    <OnDemand onFail={() => setMoney(null)}>
      <SendMoneyDialog
        {...money}
        chatId={chat.conv.id}
        peer={chat.directPeer}
        onClose={() => setMoney({ ...money, open: false })}
      />
    </OnDemand>
  );

  // Some actions return a promise. It is dropped here, so the composer cannot wait for an action
  // to end.
  return { handleComposerAction: (key: ComposerActionKey) => void actions[key](), dialogs };
}
