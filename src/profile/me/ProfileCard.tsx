/*
 * Puts the user's picture, name, number and points on one card, from which the account sheet and
 * the QR code open. The number, name and picture come from the auth profile, which is read again
 * when the card appears, while the points come from the `standing` passed in. Two local flags hold
 * whether the sheet and the QR code are open. Without an account the card still draws, with guest
 * wording and the picture's button disabled.
 */
import { Copy, Pencil } from "lucide-react";
import { lazy, useEffect, useState } from "react";
import { Link } from "react-router";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useCopy } from "@/core/clipboard/useCopy";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Card } from "@/ui/content/Card";
import { LoadingState } from "@/ui/frame/LoadingState";
import { AccountSheet } from "./AccountSheet";
import { DisplayName } from "./DisplayName";
import { PointsStrip } from "./PointsStrip";
import { accountTexts, textRule, texts } from "./texts";
import type { Standing } from "./useStanding";

/**
 * Loaded on first use, so the code for drawing the QR card costs nothing until someone asks for
 * it. `OnDemand` below shows the loading state meanwhile.
 */
const ProfileQrCard = lazy(() => import("./ProfileQrCard"));

/** Who the user is: picture, name, number and points. */
export function ProfileCard({ standing }: { standing: Standing }) {
  const t = useText(textRule);
  const copy = useCopy(textRule);
  const { accountId, user } = useAuthReady();
  const { profile, refresh } = useAuth();
  // The number may have been switched on another device, and whoever is given the old one finds nobody.
  useEffect(() => void refresh(), [refresh]);
  // The sheet stays mounted while closed, as long as there is a user, so its hooks run then too;
  // its queries wait for this flag.
  const [sheetOpen, setSheetOpen] = useState(false);
  // Kept apart from the number: the QR card needs both, so it disappears if the number does. A
  // failed load sets this back to false, and the button then offers to show the code again instead
  // of claiming that it is open.
  const [qrShown, setQrShown] = useState(false);
  // Missing both for a guest and for an account whose profile has not arrived. The line below
  // tells them apart by `accountId`: a dash for the account, the guest text otherwise. The copy
  // and QR buttons need a number and are left out in both cases.
  const number = profile?.zumi_number;

  return (
    <Card variant="accent" className="flex flex-col gap-4">
      <div className="flex items-center gap-4">
        <div className="relative flex shrink-0">
          <button
            type="button"
            aria-label={t(accountTexts.title)}
            disabled={!accountId}
            className="flex rounded-full"
            onClick={() => setSheetOpen(true)}
          >
            <UserAvatar size="xl" src={profile?.avatar_url} name={profile?.display_name || number || "U"} />
          </button>
          <Link
            to="/home/avatar-editor"
            aria-label={t(texts.editAvatar)}
            className="absolute -right-2.5 -bottom-2.5 flex size-10 items-center justify-center rounded-full text-muted"
          >
            <span className="flex size-7 items-center justify-center rounded-full border bg-raised shadow-card">
              <Pencil aria-hidden className="size-3.5" />
            </span>
          </Link>
        </div>
        <div className="@container min-w-0 flex-1">
          <DisplayName />
          <div className="flex min-h-9 flex-wrap items-center">
            <p className="whitespace-nowrap text-muted text-sm tabular-nums">
              {/* On a narrow phone, or in large type, there is room for the number alone. */}
              <span className="mr-1.5 font-semibold text-success @max-[14.5rem]:sr-only">Zumi</span>
              {number ?? (accountId ? "—" : t(texts.guest))}
            </p>
            {number && (
              <>
                <IconButton
                  size="sm"
                  label={t(texts.copyNumber)}
                  icon={Copy}
                  onClick={() => copy(number, texts.copied)}
                />
                <Button
                  size="sm"
                  variant="soft"
                  aria-expanded={qrShown}
                  className="ml-auto min-h-8 px-2.5"
                  onClick={() => setQrShown(!qrShown)}
                >
                  {t(qrShown ? texts.hideQr : texts.showQr)}
                </Button>
              </>
            )}
          </div>
        </div>
      </div>
      <PointsStrip figures={standing.figures} />
      <OnDemand fallback={<LoadingState />} onFail={() => setQrShown(false)}>
        {qrShown && number && <ProfileQrCard zumiNumber={number} />}
      </OnDemand>
      {user && <AccountSheet open={sheetOpen} onOpenChange={setSheetOpen} user={user} standing={standing} />}
    </Card>
  );
}
