import { useQuery } from "@tanstack/react-query";
import { CircleUserRound, MessageCircle } from "lucide-react";
import { useState } from "react";
import { notSignedIn, useHiddenPast } from "@/core/auth/HiddenPast";
import { useAuthReady } from "@/core/auth/session";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { formatDate } from "@/core/format/dates";
import { formatMmSs } from "@/core/format/durations";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useText } from "@/core/language/useText";
import { PersonCard } from "@/core/personCard/PersonCard";
import { IconButton } from "@/ui/actions/IconButton";
import { ListRow } from "@/ui/content/ListRow";
import { QueryView } from "@/ui/frame/QueryView";
import { useNavigate } from "@/ui/frame/useNavigate";
import { VARIANT_LOOKS } from "../screen/looks";
import { type CallRow, toCallVariant } from "../signalling/callRow";
import { callHistoryQuery, type PastCall } from "./api";
import { SignTile } from "./SignTile";
import { texts } from "./texts";

function secondsTalked({ answered_at, ended_at }: CallRow): number | null {
  if (!answered_at || !ended_at) return null;
  return Math.floor((Date.parse(ended_at) - Date.parse(answered_at)) / 1000);
}

function CallHistoryRow({
  call,
  isOutgoing,
  peerNumber,
  peerId,
  peer,
  chatId,
  onPick,
}: PastCall & { onPick: (number: string) => void }) {
  const t = useText();
  const { lang } = useLanguage();
  const navigate = useNavigate();
  const seconds = secondsTalked(call);
  const direction = isOutgoing ? texts.outgoing : texts.incoming;
  const shownNumber = peerId ? peerNumber : call.callee_zumi_number;
  return (
    <ListRow
      truncate
      className="tabular-nums"
      leading={<SignTile sign={VARIANT_LOOKS[toCallVariant(call.call_type)].sign} />}
      title={shownNumber ? `Zumi: ${shownNumber}` : peer?.display_name}
      description={
        <span className="flex gap-2 text-xs">
          <span className={call.status === "ended" && seconds ? "text-success" : "text-danger"}>
            {t(direction)} · {seconds === null ? t(texts.missed) : formatMmSs(seconds).replace(/^0/, "")}
          </span>
          <span className="text-subtle">{formatDate(call.created_at, "date", lang)}</span>
        </span>
      }
      onClick={peerNumber ? () => onPick(peerNumber) : undefined}
      trailing={
        <>
          {chatId && (
            <IconButton
              label={t(texts.message)}
              icon={MessageCircle}
              onClick={() => navigate(`/home/messages/chat/${chatId}`)}
            />
          )}
          {peerId && <PeerButton userId={peerId} peer={peer} />}
        </>
      }
    />
  );
}

/** Whoever is rung by a stranger finds them here. */
function PeerButton({ userId, peer }: { userId: string; peer: PastCall["peer"] }) {
  const t = useText();
  const [isOpen, setOpen] = useState(false);
  const number = peer?.zumi_number;
  const name = peer?.display_name || (number ? formatZumiNumber(number) : "");
  return (
    <>
      <IconButton label={t(texts.profile)} icon={CircleUserRound} onClick={() => setOpen(true)} />
      {isOpen && (
        <PersonCard
          name={name}
          picture={<UserAvatar size="2xl" src={peer?.avatar_url} name={name} />}
          target={{ targetUserId: userId }}
          onClose={() => setOpen(false)}
        >
          {number && <p className="text-muted text-sm tabular-nums">Zumi: {number}</p>}
        </PersonCard>
      )}
    </>
  );
}

export function CallHistory({ onPick }: { onPick: (number: string) => void }) {
  const t = useText();
  const { accountId, isReady } = useAuthReady();
  const history = useQuery(callHistoryQuery(accountId));
  const hiddenPast = useHiddenPast();

  return (
    <QueryView
      query={history}
      empty={
        <p className="my-auto py-6 text-center text-sm text-subtle">
          {hiddenPast ?? (isReady && t(accountId ? texts.noHistory : notSignedIn))}
        </p>
      }
    >
      {(calls) => (
        <section aria-label={t(texts.history)} className="divide-y">
          {calls.map((past) => (
            <CallHistoryRow key={past.call.id} {...past} onPick={onPick} />
          ))}
        </section>
      )}
    </QueryView>
  );
}
