import { clsx } from "clsx";
import { Dialog } from "radix-ui";
import { useEffect, useState } from "react";
import { useText } from "@/core/language/useText";
import { useCloseOnBack } from "@/ui/overlays/useCloseOnBack";
import { cardPlacement } from "../cardPlacement";
import { RedPacketDialog } from "./RedPacketDialog";
import { texts } from "./texts";
import { packetFace } from "./transferRules";
import { useRedPacket } from "./useRedPacket";

const CLOSE_AFTER_CLAIM_MS = 1200;

interface RedPacketBubbleProps {
  transferId: string;
  isMine: boolean;
  me: string;
}

export function RedPacketBubble({ transferId, isMine, me }: RedPacketBubbleProps) {
  const t = useText();
  const [open, setOpen] = useState(false);
  const [celebrating, setCelebrating] = useState(false);
  const { packet, loading, reload, claiming, claim } = useRedPacket(transferId, () => setCelebrating(true));

  useEffect(() => {
    if (!celebrating) return;
    const timer = setTimeout(() => {
      setOpen(false);
      setCelebrating(false);
    }, CLOSE_AFTER_CLAIM_MS);
    return () => clearTimeout(timer);
  }, [celebrating]);

  const face = packetFace(packet, { me, isMine });
  const unreadFace = loading ? "loading" : "failed";
  const claimed = face === "claimed" || face === "claimedByMe";
  const spent = claimed || face === "expired";
  const spentText = claimed ? texts.claimed : texts.expired;
  useCloseOnBack(open, () => setOpen(false));

  return (
    <Dialog.Root open={open} onOpenChange={setOpen}>
      <Dialog.Trigger
        // A read that failed is tried again.
        onClick={() => packet === undefined && reload()}
        className={clsx(
          cardPlacement(isMine),
          "group relative flex w-64 items-center gap-3.5 overflow-hidden border p-4 text-left transition active:scale-[0.98]",
          spent
            ? "border-packet/25 bg-packet/15"
            : "border-gold/30 bg-linear-135 bg-packet from-packet to-packet-deep text-gold-pale shadow-lg shadow-packet/25",
        )}
      >
        <span
          aria-hidden
          className={clsx(
            "absolute -right-7 -bottom-10 size-28 rounded-full border-[10px] outline outline-offset-4",
            spent ? "border-packet/10 outline-packet/10" : "border-gold/10 outline-gold/20",
          )}
        />
        <SmallEnvelope opened={claimed} faded={spent} />
        <span className="relative min-w-0">
          <span className="block truncate font-semibold text-base">
            {packet?.message || t(texts.redPacket)}
          </span>
          <span className={clsx("mt-0.5 block text-xs", spent && "text-muted")}>
            {t(spent ? spentText : texts.tapToOpen)}
          </span>
        </span>
      </Dialog.Trigger>
      <RedPacketDialog
        packet={packet}
        face={packet === undefined ? unreadFace : face}
        claiming={claiming}
        celebrating={celebrating}
        onClaim={claim}
      />
    </Dialog.Root>
  );
}

function SmallEnvelope({ opened, faded }: { opened: boolean; faded: boolean }) {
  return (
    <svg
      aria-hidden
      viewBox="0 0 40 52"
      className={clsx(
        "h-13 w-10 shrink-0 transition",
        faded ? "opacity-60" : "-rotate-6 drop-shadow-md group-hover:rotate-3 group-hover:scale-105",
      )}
    >
      {opened ? (
        <>
          <rect x="6" y="2" width="28" height="30" rx="3" className="fill-gold" />
          <path d="M1 16q19 14 38 0v30a5 5 0 0 1-5 5H6a5 5 0 0 1-5-5z" className="fill-packet" />
        </>
      ) : (
        <>
          <rect x="1" y="1" width="38" height="50" rx="5" className="fill-packet-deep stroke-gold" />
          <path d="M1 15q19 14 38 0V6a5 5 0 0 0-5-5H6a5 5 0 0 0-5 5z" className="fill-packet stroke-gold" />
          <circle cx="20" cy="22" r="7" className="fill-gold" />
          <rect x="17.75" y="19.75" width="4.5" height="4.5" rx="0.75" className="fill-packet-deep" />
        </>
      )}
    </svg>
  );
}
