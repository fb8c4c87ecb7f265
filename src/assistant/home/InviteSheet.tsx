/*
 * Offers ways to invite others to the app, by a link that carries the user's code when there is
 * one. The link and the message are worked out on each render, and a table of targets turns them
 * into actions: open another app's link, show a hint, copy, or use the system's sharing. Choosing
 * a target starts its action and asks the parent, which owns the open state, to close the sheet.
 */
import { toast } from "sonner";
import { useCopy } from "@/core/clipboard/useCopy";
import { useText } from "@/core/language/useText";
import { WEB_APP_ORIGIN } from "@/core/settings";
import { openExternalLink } from "@/platform/openExternalLink";
import { shareBySystem } from "@/platform/systemShare";
import { Card } from "@/ui/content/Card";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { texts } from "./texts";

interface InviteSheetProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /** The user's Zumi number; empty for a guest. */
  code: string;
}

export function InviteSheet({ open, onOpenChange, code }: InviteSheetProps) {
  const t = useText();
  const copy = useCopy();
  const { invite } = texts;
  // With the code 123 the link ends in /invite/123; with an empty code it is the app's plain
  // origin.
  const link = code ? `${WEB_APP_ORIGIN}/invite/${code}` : WEB_APP_ORIGIN;
  const message = t(code ? invite.message(code) : invite.guestMessage);
  // Encoding keeps characters in the message or link from ending the parameter: & becomes %26 and
  // a space becomes %20.
  const body = encodeURIComponent(`${message} ${link}`);

  const copyLink = () => copy(link, invite.copied, invite.copyFailed);

  async function share() {
    const outcome = await shareBySystem({ title: "Zumi", text: t(invite.joinCircle), url: link });
    // Only the outcome "failed" falls back to the clipboard; any other outcome leaves it alone.
    if (outcome === "failed") await copy(link, invite.pasteAnywhere, invite.copyFailed);
  }

  // The English labels serve as React keys below and must therefore differ from each other; the
  // icons repeat.
  const targets = [
    { icon: "💬", label: invite.sms, run: () => openExternalLink(`sms:?body=${body}`) },
    { icon: "📱", label: invite.whatsApp, run: () => openExternalLink(`https://wa.me/?text=${body}`) },
    { icon: "💬", label: invite.weChat, run: () => toast.info(t(invite.inWeChat)) },
    {
      icon: "📘",
      label: invite.facebook,
      run: () => openExternalLink(`https://www.facebook.com/sharer/sharer.php?u=${encodeURIComponent(link)}`),
    },
    { icon: "📷", label: invite.instagram, run: () => toast.info(t(invite.onInstagram)) },
    { icon: "🔗", label: invite.copyLink, run: copyLink },
    { icon: "🖼️", label: invite.shareImage, run: share },
  ];

  return (
    <BottomSheet open={open} onOpenChange={onOpenChange} title={t(invite.title)} description={t(invite.line)}>
      <div className="grid grid-cols-4 gap-y-2">
        {targets.map(({ icon, label, run }) => (
          <button
            key={label.en}
            type="button"
            onClick={() => {
              // The action is not awaited, so the sheet closes at once while copying or sharing
              // may still be going on.
              run();
              onOpenChange(false);
            }}
            className="flex flex-col items-center gap-1.5 rounded-control py-2 text-muted text-xs transition hover:text-fg active:scale-95"
          >
            <span
              aria-hidden
              className="flex size-13 items-center justify-center rounded-card bg-fill text-2xl"
            >
              {icon}
            </span>
            {t(label)}
          </button>
        ))}
      </div>
      <Card variant="accent" className="text-center">
        {code && (
          <p className="text-muted text-sm">
            {t(invite.code)}: <b className="text-fg text-title tabular-nums tracking-wide">{code}</b>
          </p>
        )}
        <p className="mt-1 text-muted text-xs">{message}</p>
      </Card>
    </BottomSheet>
  );
}
