/*
 * Shows in a bottom sheet which email, phone, biometric and password an account has, and how far
 * each is confirmed. The facts come from the auth user, from the `standing` passed in and from two
 * queries that wait until the sheet is open. Most rows lead to the settings; the biometric row can
 * also bind this device, after which the standing is told to reload its identity part.
 */
import type { User } from "@supabase/supabase-js";
import { useMutation, useQuery } from "@tanstack/react-query";
import { Check, Fingerprint, Lock, Mail, Smartphone, UserRound } from "lucide-react";
import { toast } from "sonner";
import { isBiometricSupported, isBoundHere } from "@/accounts/biometric/availability";
import { bindBiometric } from "@/accounts/biometric/biometric";
import { readRememberedSignIn } from "@/accounts/biometric/deviceBinding";
import { lacksOwnPassword } from "@/accounts/biometric/ownPassword";
import { opensNothingYet, tellBound } from "@/accounts/biometric/tellBound";
import { fetchVerificationStatus } from "@/accounts/verification/api";
import { unwrap } from "@/core/backend/outcome";
import { isSyntheticEmail } from "@/core/identity/isSyntheticEmail";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { useNavigate } from "@/ui/frame/useNavigate";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { signupMethodOf } from "./standing";
import { SIGNUP_METHODS, textRule, accountTexts as texts } from "./texts";
import type { Standing } from "./useStanding";

const SETTINGS = "/home/settings";
/**
 * Wants an optional plus, a digit, then at least four more digits, spaces or hyphens: `+1 555
 * 0100` passes, while `1234` or an email address does not.
 */
const PHONE_NUMBER = /^\+?\d[\d -]{4,}$/;

interface AccountSheetProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  user: User;
  standing: Standing;
}

/** The ways in which the account can be recovered. */
export function AccountSheet({ user, standing, ...sheet }: AccountSheetProps) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { verifiedPhone, reloadIdentity } = standing;
  // Elsewhere, a finger that is bound on another device opens nothing.
  const bound = isBoundHere(user.id);
  // Asks whether a sign-in is still remembered for this user. `gcTime: 0` drops the answer once
  // nothing uses it, so that a later mount does not start from an old one.
  const opensAccount = useQuery({
    queryKey: ["remembered-sign-in", user.id],
    queryFn: async () => (await readRememberedSignIn(user.id)) !== null,
    enabled: bound && sheet.open,
    gcTime: 0,
  });
  // A synthetic address counts as none, so the row says that no email is linked.
  const email = user.email && !isSyntheticEmail(user.email) ? user.email : null;
  const { phone_e164, recovery_contact } = user.user_metadata;
  // The first non-empty source wins. `recovery_contact` comes last and need not be a phone number,
  // which is why the result is tested before it is shown.
  const storedPhone = String(user.phone || phone_e164 || verifiedPhone || recovery_contact || "");
  const phone = PHONE_NUMBER.test(storedPhone) ? storedPhone : null;
  const signupMethod = SIGNUP_METHODS.get(signupMethodOf(user));

  const bind = useMutation({
    mutationFn: () => bindBiometric(user),
    // `bindBiometric` may end without an error and still not have bound anything, so a falsy
    // result is reported as a failure. Awaiting `tellBound` keeps the mutation pending, and with
    // it the row disabled, until the user has been told.
    async onSuccess(done) {
      if (!done) return toast.error(t(texts.bindFailed));
      await tellBound(user.id, t(texts.bindDone));
      return reloadIdentity();
    },
  });

  // On a bound device a press leads to the settings rather than binding again. Support is checked
  // before the mutation starts.
  function pressBiometric() {
    if (bound) navigate(SETTINGS);
    else if (isBiometricSupported()) bind.mutate();
    else toast.error(t(texts.unsupported));
  }

  const mark = (label: string, isGood: boolean) => (
    <Badge variant={isGood ? "success" : "warning"} icon={isGood ? Check : undefined}>
      {label}
    </Badge>
  );
  // Nothing is mailed at a one-tap sign-up, so its address may hold a typing error until a mailed code or link was used.
  const isOneTap = user.user_metadata.signup_method === "biometric";
  const proof = useQuery({
    queryKey: ["address-proof", user.id],
    queryFn: () => unwrap(fetchVerificationStatus()),
    enabled: isOneTap && sheet.open,
  });
  // For a one-tap account `email_confirmed_at` is not consulted. While the proof is loading, or if
  // it failed, the address reads as linked, not as verified.
  const emailVerified = isOneTap ? proof.data?.verified === true : Boolean(user.email_confirmed_at);
  // A number equal to the one in `standing` counts as verified even if the auth user carries no
  // confirmation. Without a phone the row shows no mark, so the result has no effect then.
  const phoneVerified = Boolean(user.phone_confirmed_at) || phone === verifiedPhone;
  const unboundNote = isBiometricSupported() ? texts.tapToBind : texts.deviceUnsupported;
  // Compares with `false` on purpose: until the query has answered, `data` is undefined and the
  // usual note for a bound device stays.
  const boundNote = opensAccount.data === false ? opensNothingYet : texts.bound;

  return (
    <BottomSheet {...sheet} title={t(texts.title)} description={t(texts.purpose)}>
      <Alert variant="warning">{t(texts.warning)}</Alert>
      <ListGroup variant="inset">
        <ListRow
          truncate
          icon={Mail}
          title={t(texts.email)}
          description={email ?? t(texts.notLinked)}
          value={email && mark(t(emailVerified ? texts.verified : texts.linked), emailVerified)}
          to={SETTINGS}
        />
        <ListRow
          icon={Smartphone}
          title={t(texts.phone)}
          description={phone ?? t(texts.notLinked)}
          value={phone && mark(t(phoneVerified ? texts.verified : texts.linked), phoneVerified)}
          to={SETTINGS}
        />
        <ListRow
          icon={Fingerprint}
          title={t(texts.biometric)}
          description={t(bound ? boundNote : unboundNote)}
          value={mark(t(bound ? texts.on : texts.bindNow), bound)}
          disabled={bind.isPending}
          onClick={pressBiometric}
        />
        {lacksOwnPassword(user) && (
          <ListRow
            icon={Lock}
            title={t(texts.password)}
            description={t(email ? texts.passwordNote : texts.passwordNeeded)}
            value={mark(t(texts.setPassword), false)}
            to={SETTINGS}
          />
        )}
        <ListRow
          icon={UserRound}
          tone="neutral"
          title={t(texts.signupMethod)}
          description={t(signupMethod ?? texts.standardSignup)}
        />
      </ListGroup>
    </BottomSheet>
  );
}
