/*
 * Lets a user pass on their number as text, as a link or as a QR code, and shows what earlier
 * invitations brought. The page takes the number from the profile and the figures from a query of
 * their own, so the sharing part does not wait for the figures. `Invitation` turns the number into
 * one link, which the QR code and the three share buttons all use.
 */
import { useQuery } from "@tanstack/react-query";
import { Copy, Link2, MessageCircle, MessagesSquare, UserPlus } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { useCopy } from "@/core/clipboard/useCopy";
import { useText } from "@/core/language/useText";
import { openExternalLink } from "@/platform/openExternalLink";
import { inviteLink } from "@/publishing/outside/referralLinks";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Card } from "@/ui/content/Card";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { QrCode } from "@/ui/content/QrCode";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { referralFiguresQuery } from "./api";
import { ReferralFigures } from "./ReferralFigures";
import { texts } from "./texts";

function Invitation({ number }: { number: string }) {
  const t = useText();
  const copy = useCopy();
  const link = inviteLink(number);
  // The message holds a line break and a link, so it must be encoded to survive as one query
  // value: the break becomes `%0A`, and an `&` in the link would otherwise end the text.
  const whatsApp = `https://wa.me/?text=${encodeURIComponent(t(texts.invitation(number, link)))}`;
  // Built on each render because the labels follow the language. The label is also the React key,
  // so no two may read the same in any language.
  const channels = [
    { label: "WhatsApp", icon: MessageCircle, share: () => openExternalLink(whatsApp) },
    { label: t(texts.weChat), icon: MessagesSquare, share: () => copy(link, texts.copiedForWeChat) },
    { label: t(texts.copyLink), icon: Link2, share: () => copy(link, texts.copied) },
  ];

  return (
    <>
      <Card variant="accent" className="flex flex-col items-center text-center">
        <p className="text-muted text-sm">{t(texts.myNumber)}</p>
        <div className="flex items-center gap-1">
          <p className="select-all text-headline text-success tabular-nums">{number}</p>
          <IconButton
            label={t(texts.copyNumber)}
            icon={Copy}
            onClick={() => copy(number, texts.numberCopied)}
          />
        </div>
        <p className="text-muted text-xs">{t(texts.shareNumber)}</p>
        <QrCode value={link} label={t(texts.scan)} className="mt-4 mb-3 short:*:size-38" />
        <p className="text-muted text-xs">{t(texts.scan)}</p>
      </Card>
      <div className="grid grid-cols-3 gap-3">
        {channels.map(({ label, icon, share }) => (
          <Button key={label} variant="secondary" icon={icon} className="flex-col px-1 py-3" onClick={share}>
            {label}
          </Button>
        ))}
      </div>
    </>
  );
}

export default function InvitePage() {
  const t = useText();
  // Stays undefined without a profile, and the invitation is then left out while the rest of the
  // page is drawn.
  const number = useAuth().profile?.zumi_number;
  // A null account id is fine here: the query then skips its read.
  const figures = useQuery(referralFiguresQuery(useAuthReady().accountId));

  return (
    <Page title={t(texts.title)} backFallback="/home/profile" bodyClassName="gap-3">
      {number && <Invitation number={number} />}
      <ListGroup>
        <ListRow icon={UserPlus} title={t(texts.addFriends)} to="/home/add-friend" />
      </ListGroup>
      <QueryView query={figures}>{(read) => <ReferralFigures {...read} />}</QueryView>
    </Page>
  );
}
