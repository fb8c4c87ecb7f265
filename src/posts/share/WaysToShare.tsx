/*
 * Fills the share sheet with a QR code, a grid of services and a row of other options. One link,
 * extended by the sharer's number, is built first and then feeds the code, the printed address and
 * the actions alike, so they cannot disagree. The buttons hold no logic of their own: each runs a
 * function from the share actions.
 */
import { Copy, Download, Image, Link, Share } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { useText } from "@/core/language/useText";
import { Card, CardButton } from "@/ui/content/Card";
import { QrCode } from "@/ui/content/QrCode";
import { type SharePayload, shareLink } from "./sharePayload";
import { SHARE_TARGETS } from "./shareTargets";
import { textRule, texts } from "./texts";
import { useShareActions } from "./useShareActions";

/**
 * Has to stay the default export, because the sheet loads this module through React's lazy, which
 * renders the default.
 */
export default function WaysToShare({ payload, onShared }: { payload: SharePayload; onShared: () => void }) {
  const t = useText(textRule);
  // Null while there is no profile or it has no number; the link then gets no inviter and the
  // number's line is left out.
  const zumiNumber = useAuth().profile?.zumi_number ?? null;
  // With number 123, an address ending in /p/7 becomes /p/7?ref=123; one that already has a ref
  // keeps it.
  const url = shareLink(payload.url, zumiNumber);
  // The payload's own url is replaced here, so no action can send the plain address. onShared,
  // which closes the sheet, follows only a completed system share; copying a link or opening a
  // service leaves the sheet open.
  const actions = useShareActions({ ...payload, url }, zumiNumber, onShared);
  const options = [
    { icon: Image, label: texts.shareCard, run: actions.shareCard },
    { icon: Download, label: texts.saveImage, run: actions.saveImage },
    { icon: Share, label: texts.system, run: actions.shareBySystem },
    { icon: Copy, label: texts.copyLink, run: actions.copyLink },
  ];

  return (
    <>
      <Card variant="accent" padding="sm" className="flex items-center gap-3">
        <QrCode value={url} label={t(texts.qrCode)} size={72} className="rounded-lg p-1.5" />
        <div className="flex min-w-0 flex-col gap-0.5">
          <p className="text-muted text-xs">{t(texts.carriesQr)}</p>
          {zumiNumber && <p className="font-bold font-mono">Zumi · {zumiNumber}</p>}
          <p className="truncate text-2xs text-subtle">{url}</p>
        </div>
      </Card>

      <div className="grid grid-cols-5 gap-y-3 max-[20rem]:grid-cols-3">
        {SHARE_TARGETS.map((target) => (
          <button
            key={target.key}
            type="button"
            onClick={() => actions.shareTo(target)}
            className="flex flex-col items-center gap-1.5 rounded-control text-2xs text-muted transition hover:text-fg active:scale-95"
          >
            <span
              aria-hidden
              className="flex size-12 items-center justify-center rounded-card border text-xl"
              style={{ backgroundColor: target.color }}
            >
              {target.emoji}
            </span>
            {t(target.label)}
          </button>
        ))}
      </div>

      <section>
        <h3 className="mb-2 font-medium text-subtle text-xs">{t(texts.moreOptions)}</h3>
        <div className="grid grid-cols-4 gap-2">
          {options.map(({ icon: Icon, label, run }) => (
            <CardButton
              key={label.en}
              variant="inset"
              padding="sm"
              onClick={run}
              className="flex flex-col items-center gap-1.5 px-0.5 text-center text-2xs"
            >
              <Icon aria-hidden className="size-5" />
              {t(label)}
            </CardButton>
          ))}
        </div>
      </section>

      <p className="flex gap-2 break-all text-2xs text-subtle">
        <Link aria-hidden className="mt-0.5 size-3 shrink-0" />
        {url}
      </p>
    </>
  );
}
