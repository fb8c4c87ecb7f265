import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Dialog } from "@/ui/overlays/Dialog";
import { PublicSiteLink } from "../session/PublicSiteLink";
import { textRule, texts } from "./texts";

export function GuestMeetingUpsellModal({ onClose }: { onClose: () => void }) {
  const t = useText(textRule);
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
    />
  );
}
