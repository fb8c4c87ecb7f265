/*
 * Shows how far the signed-in user has come with identity verification and leads to the page of
 * each step. KycHubPage queries the user's rows and sends signed-out visitors to the home page;
 * IdentitySteps turns the rows into statuses through identityProgress and draws the cards. The
 * rows are undefined until they arrive, and the cards are drawn meanwhile in their loading or
 * undone state, so the layout stands from the start.
 */
import { useQuery } from "@tanstack/react-query";
import { Check, Gem, IdCard, Lock, ShieldCheck } from "lucide-react";
import { useEffect } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { pickText } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { Card, CardTitle } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { ErrorState } from "@/ui/frame/ErrorState";
import { Page } from "@/ui/frame/Page";
import { useNavigate } from "@/ui/frame/useNavigate";
import { PrivacyNote } from "../PrivacyNote";
import { KYC_PATHS } from "../paths";
import { TestModeBanner } from "../TestModeBanner";
import { texts } from "../texts";
import { type IdentityRows, identityRowsQuery } from "./api";
import { KycStepCard } from "./KycStepCard";
import { identityProgress } from "./progress";
import { StatusBadge } from "./StatusBadge";
import { hubTexts, textRule } from "./texts";
import { VerificationOption } from "./VerificationOption";

const DOCUMENT_LINES = {
  done: hubTexts.verified,
  review: hubTexts.underReview,
  todo: hubTexts.notUploaded,
  loading: hubTexts.notUploaded,
};

export default function KycHubPage() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { user, isReady } = useAuthReady();
  // While the user is unknown the id is undefined and identityRowsQuery skips the fetch. The query
  // starts by itself on the render that brings the id.
  const rows = useQuery(identityRowsQuery(user?.id));

  // A missing user counts as signed out only once the session is ready. Without isReady, a
  // signed-in user would be sent away while the session is still unknown.
  const signedOut = isReady && !user;
  useEffect(() => {
    if (!signedOut) return;
    // The fixed id makes a repeated run of the effect, as in React's strict mode, update one toast
    // instead of stacking a second.
    toast.error(pickText(texts.signInFirst, textRule), { id: "kyc-need-login" });
    // Replacing the history entry keeps the back button from returning here, only to be redirected
    // again.
    navigate("/home", { replace: true });
  }, [signedOut, navigate]);

  // isLoadingError is true only if the first fetch failed and no data is held, so a failed refetch
  // leaves the steps on screen. The benefits and the privacy note don't depend on the rows and are
  // shown in either case.
  return (
    <Page
      title={t(hubTexts.title)}
      leading={<IconTile icon={ShieldCheck} size="sm" />}
      backFallback="/home/profile"
    >
      <TestModeBanner>{t(hubTexts.testMode(settings.kycTestCode))}</TestModeBanner>
      <p className="text-muted">{t(hubTexts.intro)}</p>

      {rows.isLoadingError ? <ErrorState onRetry={rows.refetch} /> : <IdentitySteps rows={rows.data} />}

      <Card variant="inset">
        <CardTitle className="text-sm">{t(hubTexts.unlocks)}</CardTitle>
        <ul className="mt-3 flex flex-col gap-2 text-sm *:flex *:items-center *:gap-2">
          {hubTexts.benefits.map((benefit) => (
            <li key={benefit.en}>
              <Check aria-hidden className="size-4 shrink-0 text-success" />
              {t(benefit)}
            </li>
          ))}
          <li className="text-subtle">
            <Lock aria-hidden className="size-4 shrink-0" />
            {t(hubTexts.lockedBenefit)}
          </li>
        </ul>
      </Card>
      <PrivacyNote>{t(hubTexts.privacy)}</PrivacyNote>
    </Page>
  );
}

/**
 * Step one counts as done with either the biometric or the phone: with biometricBound true and
 * phoneVerified false, the heading has the done badge while the phone option has none. The phone
 * option shows the number only when it is verified and not empty, and otherwise the explanatory
 * line. No card is disabled by its status, so a finished step can be opened again and a later one
 * before an earlier one.
 */
function IdentitySteps({ rows }: { rows: IdentityRows | undefined }) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const progress = identityProgress(rows);
  return (
    <>
      <section className="flex flex-col gap-2.5">
        <h2 className="flex min-h-5 items-center gap-2 font-semibold text-subtle text-xs tracking-wide">
          {t(hubTexts.stepOne)}
          {(progress.biometricBound || progress.phoneVerified) && <StatusBadge status="done" />}
        </h2>
        <VerificationOption
          highlighted
          emoji="🔐"
          title={t(hubTexts.biometric)}
          badge={t(hubTexts.recommended)}
          line={t(hubTexts.biometricLine)}
          done={progress.biometricBound}
          onClick={() => navigate(KYC_PATHS.biometric)}
        />
        <VerificationOption
          emoji="📱"
          title={t(texts.bindPhone)}
          badge={t(hubTexts.requiredForL2)}
          line={(progress.phoneVerified && progress.phone) || t(hubTexts.phoneLine)}
          done={progress.phoneVerified}
          onClick={() => navigate(KYC_PATHS.phone)}
        />
        <p className="text-subtle text-xs">{t(hubTexts.stepOneTip)}</p>
      </section>

      <div className="flex flex-col gap-2.5">
        <KycStepCard
          step={2}
          icon={IdCard}
          title={t(texts.idDocument)}
          desc={t(DOCUMENT_LINES[progress.document])}
          status={progress.document}
          onClick={() => navigate(KYC_PATHS.document)}
        />
        <KycStepCard
          step={3}
          icon={Gem}
          title={t(hubTexts.advanced)}
          desc={t(progress.advanced === "done" ? hubTexts.completed : hubTexts.requiredForL7)}
          status={progress.advanced}
          onClick={() => navigate(KYC_PATHS.advanced)}
        />
      </div>
    </>
  );
}
