/*
 * Shows the result of a vote in a dialog and offers ways to share it. Everything shared comes from
 * one quote and one link, worked out on each render. A lucky vote's ticket changes the title, the
 * quote and the line on the card, and adds a box with the ticket number. WhatsApp and the
 * clipboard get the quote and the link as one text, while Facebook gets them as two parameters.
 * The WeChat button copies the text and opens nothing.
 */
import { Check, Copy, type LucideIcon, MessageCircle, MessagesSquare, ThumbsUp } from "lucide-react";
import { toast } from "sonner";
import { useCountdown } from "@/core/async/useCountdown";
import { langCodeOf } from "@/core/language/text";
import { WEB_APP_ORIGIN } from "@/core/settings";
import { copyText } from "@/platform/clipboard";
import { Avatar } from "@/ui/content/Avatar";
import { Card } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { Dialog } from "@/ui/overlays/Dialog";
import { formatTicket, grouped } from "../season/figures";
import type { LuckyTicket } from "./api";
import { successTexts as texts } from "./texts";

const ARENA_LINK = `${WEB_APP_ORIGIN}/arena`;
/**
 * Cuts the leading scheme, so the address reads as host and path in the card and in the quotes.
 * Links that get opened or shared still use ARENA_LINK.
 */
const ARENA_ADDRESS = ARENA_LINK.replace(/^\w+:\/\//, "");
const COPIED_SECONDS = 2;

interface VoteSuccessCardProps {
  isCn: boolean;
  contestantName: string;
  voteCount: number;
  photoUrl?: string | null;
  referralCode?: string;
  /** Of a lucky vote. */
  ticket?: LuckyTicket | null;
  /**
   * The dialog is fixed as open, so the card goes away only when the parent stops rendering it in
   * answer to this call.
   */
  onClose(): void;
}

export function VoteSuccessCard(props: VoteSuccessCardProps) {
  const { contestantName: name, photoUrl, referralCode } = props;
  const lang = langCodeOf(props.isCn);
  const copied = useCountdown();

  // Tests the ticket object and not its number, so a number of 0 would still be formatted. Without
  // a ticket this is empty, and the wording for a plain vote is used below.
  const ticket = props.ticket && formatTicket(props.ticket.number);
  const quote = (ticket ? texts.shareTicket(ticket, ARENA_ADDRESS) : texts.shareVote(name, ARENA_ADDRESS))[
    lang
  ];
  // Encoding keeps the code a single parameter value: "a&b" becomes "a%26b" and does not start a
  // second parameter. A missing or empty code gives the plain link.
  const link = referralCode ? `${ARENA_LINK}?ref=${encodeURIComponent(referralCode)}` : ARENA_LINK;
  const text = `${quote}\n${link}`;

  // URLSearchParams encodes the values, including the line break inside the text. With "noopener"
  // the opened page gets no handle on this window.
  const share = (address: string, query: Record<string, string>) =>
    window.open(`${address}?${new URLSearchParams(query)}`, "_blank", "noopener");

  // Serves both the WeChat and the copy button, so a press on either turns the last button into a
  // check mark for two seconds. A false result from copyText shows a toast and leaves the
  // countdown alone.
  async function copy() {
    if (await copyText(text)) copied.start(COPIED_SECONDS);
    else toast.error(texts.copyFailed[lang]);
  }

  return (
    <Dialog
      open
      size="sm"
      onOpenChange={props.onClose}
      title={(ticket ? texts.luckyTitle : texts.title)[lang]}
    >
      {props.ticket && (
        <div className="rounded-card border border-warning/40 border-dashed bg-warning-soft p-3 text-center">
          <p className="text-title text-warning tabular-nums">{`${texts.ticketNumber[lang]}: ${ticket}`}</p>
          <p className="text-sm">{texts.ticketsHeld(props.ticket.total)[lang]}</p>
        </div>
      )}
      <Card variant="accent" className="wrap-anywhere flex flex-col items-center gap-1 text-center">
        {photoUrl && <Avatar src={photoUrl} name={name} size="xl" className="mb-2" />}
        <p className="font-semibold">{(ticket ? texts.entered : texts.voted(name))[lang]}</p>
        <p className="text-accent text-sm tabular-nums">
          {texts.total(name, grouped(props.voteCount))[lang]}
        </p>
        <p className="text-muted text-xs">Zumi Arena · {ARENA_ADDRESS}</p>
        {referralCode && <p className="text-muted text-xs">{texts.referral(referralCode)[lang]}</p>}
      </Card>
      <p className="text-center text-muted text-sm">{texts.share[lang]}</p>
      <div className="grid grid-cols-4">
        <ShareButton
          icon={MessageCircle}
          label="WhatsApp"
          onClick={() => share("https://wa.me/", { text })}
        />
        <ShareButton icon={MessagesSquare} label="WeChat" onClick={copy} />
        <ShareButton
          icon={ThumbsUp}
          label="Facebook"
          onClick={() => share("https://www.facebook.com/sharer/sharer.php", { u: link, quote })}
        />
        <ShareButton
          icon={copied.secondsLeft > 0 ? Check : Copy}
          label={(copied.secondsLeft > 0 ? texts.copied : texts.copy)[lang]}
          onClick={copy}
        />
      </div>
    </Dialog>
  );
}

function ShareButton({ icon, label, onClick }: { icon: LucideIcon; label: string; onClick(): void }) {
  return (
    <button
      type="button"
      onClick={onClick}
      className="flex flex-col items-center gap-1.5 rounded-control py-1 text-muted text-xs hover:text-fg"
    >
      <IconTile icon={icon} tone="accent" />
      {label}
    </button>
  );
}
