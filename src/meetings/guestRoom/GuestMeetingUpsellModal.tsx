/*
 * Shows the offer of the app that ends a guest's stay. The dialog is open for as long as it is
 * mounted, so `onClose` has to make the parent remove it.
 */
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Dialog } from "@/ui/overlays/Dialog";
import { texts as roomTexts } from "../room/texts";
import { PublicSiteLink } from "../session/PublicSiteLink";
import { textRule, texts } from "./texts";

interface GuestMeetingUpsellModalProps {
  onClose: () => void;
  /** Left out once the meeting is over. */
  onReturn: (() => void) | undefined;
}

export function GuestMeetingUpsellModal({ onClose, onReturn }: GuestMeetingUpsellModalProps) {
  const t = useText(textRule);
  // `open` is fixed, so a change can only be a closing, and `onClose` can serve as the handler
  // directly. The link to the app gets no handler and leaves the dialog as it is.
  return (
    <Dialog
      open
      onOpenChange={onClose}
      size="sm"
      className="dark"
      title={`✨ ${t(texts.upsellTitle)}`}
      description={t(texts.upsellLine)}
      footer={
        <>
          <Button variant="secondary" onClick={onClose}>
            {t(texts.later)}
          </Button>
          <PublicSiteLink>{t(texts.getApp)}</PublicSiteLink>
        </>
      }
    >
      {onReturn && (
        <Button variant="soft" onClick={onReturn}>
          {t(roomTexts.goOn)}
        </Button>
      )}
    </Dialog>
  );
}
