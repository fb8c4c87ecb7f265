/*
 * Draws the enlarged red packet as the portal part of a Radix dialog, so it needs a `Dialog.Root`
 * around it in the caller. It keeps no state of its own: `face` decides the caption, how far the
 * flap covers the packet, and whether a button, a still coin or the amount slip is shown. A click
 * on the button only calls `onClaim`; the packet looks open once the caller passes a claimed face.
 * `celebrating` lays the coins over it independently of the face.
 */
import { clsx } from "clsx";
import { LoaderCircle, X } from "lucide-react";
import { Dialog } from "radix-ui";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { useKitTexts } from "@/ui/KitTextsContext";
import { QuonFigure } from "@/wallet/balance/QuonFigure";
import type { TransferRow } from "./api";
import { CoinBurst } from "./CoinBurst";
import { texts } from "./texts";
import type { PacketFace } from "./transferRules";

/**
 * One entry for each value `face` can take, so the lookup always finds a key. Null means that no
 * caption paragraph is rendered: for "openable" the button carries its own text, and for "loading"
 * the spinner stands in its place.
 */
const CAPTIONS = {
  claimedByMe: texts.added,
  claimed: texts.alreadyClaimed,
  expired: texts.refunded,
  waiting: texts.waiting,
  notForMe: texts.notForYou,
  openable: null,
  loading: null,
  failed: texts.notRead,
};

/**
 * Shared by the button in `OpenButton` and the still coin shown for the other unopened faces, so
 * both look like the same object. The still one is scaled to three quarters of this size.
 */
const COIN =
  "relative flex size-22 items-center justify-center rounded-full bg-gold bg-linear-160 from-gold-pale to-gold to-70% text-packet-deep shadow-black/30 shadow-lg";

interface RedPacketDialogProps {
  /**
   * Null and undefined are drawn alike: the greeting falls back to the best wishes, as it also
   * does for an empty message, and the amount becomes "...".
   */
  packet: TransferRow | null | undefined;
  /**
   * The last two values are not results of `packetFace`; they stand for a row that is still being
   * read or could not be read.
   */
  face: PacketFace | "loading" | "failed";
  /**
   * Locks the open button and swaps its word for a spinner.
   */
  claiming: boolean;
  /**
   * The coins stay mounted for as long as this is true.
   */
  celebrating: boolean;
  /**
   * Called on each click of the enabled button. Nothing here changes until new props arrive.
   */
  onClaim: () => void;
}

/** The packet at full size. Once it is claimed, its flap draws back and the slip with the amount comes out. */
export function RedPacketDialog({ packet, face, claiming, celebrating, onClaim }: RedPacketDialogProps) {
  const t = useText();
  const kitTexts = useKitTexts();
  // Both claimed faces count, so a sender who looks at a claimed packet sees the slip too. The
  // flap then shrinks from 58% to 38% of the height, the title area from 44% to 28%, and the
  // status area starts at 42% instead of 67%; these figures must move together or the parts
  // overlap.
  const opened = face === "claimed" || face === "claimedByMe";
  const caption = CAPTIONS[face];
  // Used in two places: on the slip of an opened packet, and bare for "waiting". The other faces
  // show no amount. `??` keeps an amount of 0 as "0" and puts "..." only where there is no packet.
  const amount = <QuonFigure figure={String(packet?.amount ?? "...")} className="text-display" />;

  return (
    <Dialog.Portal>
      <Dialog.Overlay className="fixed inset-0 z-modal animate-fade-in bg-scrim backdrop-blur-sm data-[state=closed]:animate-fade-out" />
      <Dialog.Content
        aria-describedby={undefined}
        className="-translate-1/2 fixed top-1/2 left-1/2 z-modal h-[min(28rem,92dvh)] w-76 max-w-[calc(100%-2rem)] animate-pop-in text-center text-gold-pale outline-none data-[state=closed]:animate-fade-out"
      >
        <div
          className={clsx(
            "absolute inset-0 overflow-hidden rounded-sheet bg-packet-deep shadow-float",
            face === "expired" && "saturate-50",
          )}
        >
          <div
            className={clsx(
              "absolute -inset-x-16 top-0 rounded-b-[50%_6rem] border-gold/70 border-b-2 bg-linear-to-b bg-packet from-white/10 shadow-black/25 shadow-lg transition-[height] duration-500 ease-glide",
              opened ? "h-[38%]" : "h-[58%]",
            )}
          />
          <div className="absolute inset-2.5 rounded-card border border-gold/25" />
        </div>

        <div
          className={clsx(
            "absolute inset-x-7 top-6 flex items-center justify-center transition-[height] duration-500 ease-glide",
            opened ? "h-[28%]" : "h-[44%]",
          )}
        >
          <Dialog.Title
            className={clsx("wrap-anywhere text-headline", opened ? "line-clamp-3" : "line-clamp-5")}
          >
            {packet?.message || t(texts.bestWishes)}
          </Dialog.Title>
        </div>

        {!opened && (
          <div className="-translate-1/2 absolute top-[58%] left-1/2">
            {face === "openable" ? (
              <OpenButton claiming={claiming} onClaim={onClaim} />
            ) : (
              <span aria-hidden className={clsx(COIN, "scale-75", face === "expired" && "saturate-50")}>
                <span className="absolute inset-1.5 rounded-full border border-packet-deep/25" />
                <span className="size-6 rounded-sm bg-packet-deep" />
              </span>
            )}
          </div>
        )}

        <div
          role="status"
          className={clsx(
            "absolute inset-x-7 bottom-6 flex flex-col items-center justify-center",
            opened ? "top-[42%] gap-5" : "top-[67%] gap-1",
          )}
        >
          {opened && (
            <div className="w-full animate-rise rounded-card bg-gold-pale px-3 py-8 text-packet-deep shadow-black/25 shadow-lg outline outline-gold -outline-offset-6">
              {amount}
            </div>
          )}
          {face === "waiting" && amount}
          {face === "loading" && <LoaderCircle aria-hidden className="size-6 animate-spin" />}
          {caption && <p className="font-medium text-sm">{t(caption)}</p>}
        </div>

        {celebrating && <CoinBurst />}
        <div className="absolute top-4 right-4">
          <Dialog.Close asChild>
            <IconButton label={kitTexts.close} icon={X} size="sm" className="bg-black/15 text-gold-pale" />
          </Dialog.Close>
        </div>
      </Dialog.Content>
    </Dialog.Portal>
  );
}

/**
 * The ripple and the button are siblings in a fragment, so the ripple takes its size from the
 * positioned wrapper in the dialog, which the button fills. While `claiming` is true the button is
 * disabled, so a second click cannot call `onClaim` again. The aria-label stays the same when the
 * spinner replaces the visible word.
 */
function OpenButton({ claiming, onClaim }: Pick<RedPacketDialogProps, "claiming" | "onClaim">) {
  const t = useText();
  return (
    <>
      <span aria-hidden className="absolute inset-0 animate-ripple rounded-full bg-gold/40" />
      <button
        type="button"
        aria-label={t(texts.open)}
        aria-busy={claiming}
        disabled={claiming}
        onClick={onClaim}
        className={clsx(
          COIN,
          "font-bold text-xl transition hover:scale-105 focus-visible:outline-gold-pale active:scale-95",
        )}
      >
        <span className="absolute inset-1.5 rounded-full border border-packet-deep/25" />
        {claiming ? <LoaderCircle aria-hidden className="size-8 animate-spin" /> : t(texts.open)}
      </button>
    </>
  );
}
