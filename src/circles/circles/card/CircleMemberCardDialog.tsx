/*
 * Shows a circle member's card with number, KYC level, joining date and relation, and offers chat,
 * video call and blocking. `useMemberActions` supplies the actions and their state, and a running
 * call takes the dialog's place. The circle level sets the colours and the relation text, and the
 * block status decides which buttons can be used.
 */
import { clsx } from "clsx";
import { Ban, type LucideIcon, MessageCircle, Video } from "lucide-react";
import type { ComponentProps } from "react";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { texts as blockTexts } from "@/core/personCard/texts";
import { CardButton } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { ErrorState } from "@/ui/frame/ErrorState";
import { Dialog } from "@/ui/overlays/Dialog";
import type { CircleMember } from "../api";
import { CircleMemberAvatar } from "../CircleMemberAvatar";
import { shownNumber } from "../masks";
import { texts as circleTexts } from "../texts";
import { textRule, texts } from "./texts";
import { useMemberActions } from "./useMemberActions";

interface ActionProps extends ComponentProps<"button"> {
  icon: LucideIcon;
  danger?: boolean;
}

/**
 * The remaining props are spread last, so a `className` from the caller would replace this
 * styling, not add to it.
 */
function MemberCardActionButton({ icon: Icon, danger, children, ...props }: ActionProps) {
  return (
    <CardButton
      variant="inset"
      padding="none"
      className={clsx(
        "flex flex-col items-center gap-1.5 py-3 font-medium text-sm",
        danger
          ? "border-danger/30 bg-danger-soft text-danger"
          : "border-success/30 bg-success-soft text-success",
      )}
      {...props}
    >
      <Icon aria-hidden className="size-5" />
      {children}
    </CardButton>
  );
}

/**
 * Level 0 is none and 1 is basic; any other number, such as 2, reads as advanced. The dialog
 * passes 0 for a null level.
 */
function KycLevel({ level }: { level: number }) {
  const t = useText(textRule);
  if (level === 0) return <span className="text-muted">{t(texts.noKyc)}</span>;
  return <span className="text-success">{t(level === 1 ? texts.basicKyc : texts.advancedKyc)}</span>;
}

export function CircleMemberCardDialog({ member, onClose }: { member: CircleMember; onClose(): void }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  // `busy` is shared by the three buttons, so while a chat is opening or a block is being changed,
  // none of them can start something else.
  const { blockStatus, callScreen, busy, openChat, call, setBlocked } = useMemberActions(member);
  // This return must stay below the hooks, which have to run in the same order on every render.
  // The component itself stays mounted during the call: it holds the call, and unmounting it would
  // hang up.
  if (callScreen) return callScreen;

  const isDirect = member.circle_level === 1;
  // An unknown status counts as not blocked here, so chat and call do not wait for it. The block
  // button does wait, because it sends the opposite of the present status and needs to know it
  // first.
  const blocked = blockStatus.data ?? false;

  return (
    <Dialog open onOpenChange={onClose} size="sm" title={member.display_name || t(circleTexts.unnamed)}>
      <div
        className={clsx(
          "flex flex-col items-center gap-3 rounded-card py-5",
          isDirect ? "bg-success-soft" : "bg-warning-soft",
        )}
      >
        <CircleMemberAvatar member={member} size="xl" className="size-20" />
        <p className="font-medium tabular-nums">{shownNumber(member)}</p>
      </div>
      <DetailList>
        <Detail label={t(texts.kycStatus)}>
          <KycLevel level={member.kyc_level ?? 0} />
        </Detail>
        <Detail label={t(texts.joined)}>{formatDate(member.created_at, "date")}</Detail>
        <Detail label={t(texts.relation)}>
          <span className={isDirect ? "text-success" : "text-warning"}>
            {t(isDirect ? texts.direct : texts.indirect(member.via_name || "—"))}
          </span>
        </Detail>
      </DetailList>
      {blocked && <p className="text-center text-danger text-sm">{t(blockTexts.youBlocked)}</p>}
      {blockStatus.isLoadingError && <ErrorState onRetry={blockStatus.refetch} />}
      <div className="grid grid-cols-3 gap-2">
        <MemberCardActionButton icon={MessageCircle} disabled={busy || blocked} onClick={openChat}>
          {t(texts.chat)}
        </MemberCardActionButton>
        <MemberCardActionButton icon={Video} disabled={busy || blocked} onClick={call}>
          {t(texts.videoCall)}
        </MemberCardActionButton>
        <MemberCardActionButton
          danger
          icon={Ban}
          disabled={busy || blockStatus.data === undefined}
          onClick={() => setBlocked(!blocked)}
        >
          {t(blocked ? blockTexts.unblock : blockTexts.block)}
        </MemberCardActionButton>
      </div>
    </Dialog>
  );
}
