/*
 * Lists the ways into the user's numbers, wallet, points, VIP level, circle and identity check,
 * with a short summary on the rows. The summaries come from the `standing` that the page passes
 * in, except for the wallet, which has a hook of its own. Parts of the standing may be missing
 * independently, so the rows test just the part they need and show a dash for it while the links
 * go on working.
 */
import { Crown, ShieldCheck, Sparkles, Star, Users, Wallet } from "lucide-react";
import { KYC_PATHS } from "@/accounts/identity/paths";
import { formatPoints } from "@/circles/points/formatPoints";
import { formatQuon } from "@/core/format/quon";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { IconTile } from "@/ui/content/IconTile";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { useUserWallet } from "@/wallet/balance/useUserWallet";
import { StopMyAIRow } from "../stopMyAI/StopMyAIRow";
import { SecondaryPasswordRow } from "./SecondaryPasswordRow";
import { kycStateOf, vipSummary } from "./standing";
import { textRule, menuTexts as texts } from "./texts";
import type { Standing } from "./useStanding";

/**
 * Stands for a value that has not been read, so that it is not mistaken for zero or for none.
 */
const UNKNOWN = "—";

export function ProfileMenu({ standing: { numbers, ladder, figures, kycStatus } }: { standing: Standing }) {
  const t = useText(textRule);
  const wallet = useUserWallet();
  const kycState = kycStateOf(kycStatus);
  // Colours the icon and the badge of the identity row alike; whatever is not `passed` counts as a
  // warning.
  const kycTone = kycState === "passed" ? "success" : "warning";
  // Missing while `numbers` is unread and also when none is chosen, so `benefitNote` checks
  // `numbers` first. The star is filled only when there is a number.
  const benefitNumber = numbers?.benefit_zumi_number;

  // Needs both the numbers and the identity status, since the last line joins the two. With no
  // benefit number, a user who holds some is told to choose one, and a user who holds none is told
  // so. With one, the note is the formatted number, a dot, and whether the identity check is
  // passed or still required. The hint to switch appears apart from this, from two held numbers
  // on.
  function benefitNote() {
    if (!numbers || !kycStatus) return UNKNOWN;
    if (!benefitNumber) return t(numbers.numbers_held_count > 0 ? texts.chooseNumber : texts.noNumber);
    return `${formatZumiNumber(benefitNumber)} · ${t(kycState === "passed" ? texts.kycPassed : texts.kycRequired)}`;
  }

  return (
    <ListGroup>
      <ListRow
        leading={
          <IconTile icon={Star} tone="warning" className={benefitNumber ? "*:fill-current" : undefined} />
        }
        title={t(texts.benefitNumber)}
        description={benefitNote()}
        value={numbers && numbers.numbers_held_count > 1 ? t(texts.switchNumber) : undefined}
        to="/home/me/numbers"
      />
      <ListRow
        icon={Wallet}
        tone="success"
        title={t(texts.wallet)}
        description="Quon"
        value={
          <span className="font-semibold text-body text-success">
            {wallet.isLoading || wallet.error ? UNKNOWN : formatQuon(wallet.quonBalance)}
          </span>
        }
        to="/home/wallet"
      />
      <StopMyAIRow />
      <ListRow
        icon={Sparkles}
        title={t(texts.points)}
        description={
          figures
            ? t(
                texts.pointsNote(
                  formatPoints(figures.activated_points),
                  formatPoints(figures.pending_points),
                ),
              )
            : UNKNOWN
        }
        to="/home/profile/points"
      />
      <ListRow
        icon={Crown}
        tone="warning"
        title={t(texts.vip)}
        description={ladder ? vipSummary(ladder).map(t).join(" · ") : UNKNOWN}
        to="/home/vip"
      />
      <ListRow
        icon={Users}
        tone="info"
        title={t(texts.circle)}
        description={figures ? t(texts.circleNote(figures.first_circle, figures.second_circle)) : UNKNOWN}
        to="/home/profile/circle"
      />
      <ListRow
        icon={ShieldCheck}
        tone={kycTone}
        title={t(texts.kyc)}
        description={kycStatus ? t(texts.kycStates[kycState].note) : UNKNOWN}
        value={kycStatus && <Badge variant={kycTone}>{t(texts.kycStates[kycState].badge)}</Badge>}
        to={KYC_PATHS.hub}
      />
      <SecondaryPasswordRow />
    </ListGroup>
  );
}
