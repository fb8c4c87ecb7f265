/*
 * Sets a new password for whoever arrives from a recovery mail. On mount, mayReset follows the
 * link, and settle turns its outcome into one of three views: a wait, a warning that leads back to
 * the recovery hub, or the form. The form's submit runs the mutation, which changes the password,
 * signs out everywhere and goes home. The link has to give a session before the form shows, since
 * changePassword is handed nothing but the new password.
 */
import type { Session } from "@supabase/supabase-js";
import { useMutation } from "@tanstack/react-query";
import { TriangleAlert } from "lucide-react";
import { useEffect, useEffectEvent, useState } from "react";
import { toast } from "sonner";
import { serverNow } from "@/core/async/serverClock";
import { currentSession } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { DAY_MS } from "@/core/format/durations";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { LoadingState } from "@/ui/frame/LoadingState";
import { useNavigate } from "@/ui/frame/useNavigate";
import { AccountFrame } from "../../frame/AccountFrame";
import { CardStep } from "../../frame/CardStep";
import { StatusPanel } from "../../frame/StatusPanel";
import { registerAccount } from "../../register/registerAccount";
import { followMailedLink, type LinkOutcome } from "../../verification/linkSession";
import { changePassword, signOutEverywhere } from "../api";
import { MIN_RESET_LENGTH, NewPasswordForm } from "../NewPasswordForm";
import { RECOVERY_PATHS } from "../paths";
import { newPasswordRefusals, resetTexts as texts } from "./texts";

/** Whoever has missed the link of their sign-up proves their address with this one, and still belongs to their inviter. */
async function registerNewcomer({ user }: Session) {
  // An address confirmed 30 hours ago is past the day and ends here, while one confirmed two
  // minutes ago goes on. Without confirmed_at, Date.parse("") gives NaN, the comparison is false,
  // and the registration goes on as well.
  if (serverNow() - Date.parse(user.confirmed_at ?? "") > DAY_MS) return;
  // A failure is only logged, so it keeps nobody from setting a password. registerAccount notes
  // the user's id before its request, which lets repeatRegistration try again at a later start.
  await registerAccount(user).catch((error) =>
    console.warn("[accounts/recovery] the referral was not bound:", error),
  );
}

/** Without a link, as after a reload, the session that it gave still serves. */
async function mayReset() {
  // The link goes first, because following it can give the session that the next line reads.
  const outcome = await followMailedLink();
  const session = await currentSession();
  if (session && outcome === "signed_in") await registerNewcomer(session);
  // What came of a link outranks a session: a refused link stays refused even while somebody is
  // signed in here.
  return outcome ?? (session ? "signed_in" : "refused");
}

export default function ResetPasswordPage() {
  const t = useText("zhOnly");
  const navigate = useNavigate();
  const [link, setLink] = useState<"checking" | "valid" | "invalid">("checking");
  // As an effect event it reads the latest navigate, so the effect below can keep an empty
  // dependency list and does not follow the link again at a later render.
  const settle = useEffectEvent((outcome: LinkOutcome) => {
    // As on the other pages that mails lead to. Until it was followed, the link can be opened again.
    if (outcome === "declined") navigate("/home", { replace: true });
    else setLink(outcome === "signed_in" ? "valid" : "invalid");
  });
  useEffect(() => void mayReset().then((outcome) => settle(outcome)), []);

  const change = useMutation({
    mutationFn: (password: string) => unwrap(changePassword(password)),
    async onSuccess() {
      toast.success(t(texts.done));
      // Awaited, so that home does not open while the old session still stands. The mutation stays
      // pending until this handler ends, which keeps the form busy during the sign-out too.
      await signOutEverywhere();
      navigate("/home");
    },
    onError: (error) =>
      toast.error(t(texts.failed), { description: explainFailure(error, newPasswordRefusals) }),
  });

  return (
    <AccountFrame>
      {link === "checking" && <LoadingState label={t(texts.checking)} />}
      {link === "invalid" && (
        <StatusPanel
          emblem={<TriangleAlert aria-hidden className="size-9" />}
          tone="warning"
          title={t(texts.invalid)}
        >
          <ButtonLink to={RECOVERY_PATHS.hub} variant="link">
            {t(texts.requestAgain)}
          </ButtonLink>
        </StatusPanel>
      )}
      {link === "valid" && (
        <CardStep title={t(texts.title)} description={t(texts.hint)}>
          <NewPasswordForm
            minLength={MIN_RESET_LENGTH}
            words={{
              password: t(texts.password),
              confirmation: t(texts.confirmation),
              submit: t(change.isPending ? texts.submitting : texts.submit),
              tooShort: t(texts.tooShort),
              mismatch: t(texts.mismatch),
            }}
            busy={change.isPending}
            onSubmit={change.mutate}
          />
        </CardStep>
      )}
    </AccountFrame>
  );
}
