/*
 * Shows the login password's row in one of two forms, decided by lacksOwnPassword. A user without
 * a password of their own gets a dialog to choose one, and otherwise the row gives a notice with a
 * button to the recovery pages. The dialog takes the password from NewPasswordForm and hands it to
 * chooseOwnPassword. The open state belongs to the row, which opens the dialog and lets it close
 * itself.
 */
import type { User } from "@supabase/supabase-js";
import { useMutation } from "@tanstack/react-query";
import { Lock } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { chooseOwnPassword, lacksOwnPassword } from "@/accounts/biometric/ownPassword";
import { NewPasswordForm } from "@/accounts/recovery/NewPasswordForm";
import { RECOVERY_PATHS } from "@/accounts/recovery/paths";
import { resetTexts } from "@/accounts/recovery/reset/texts";
import { MIN_PASSWORD_LENGTH } from "@/accounts/register/signupRules";
import { useAuth } from "@/core/auth/AuthProvider";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { useNavigate } from "@/ui/frame/useNavigate";
import { Dialog } from "@/ui/overlays/Dialog";
import { ComingSoonRow, SettingsRow } from "./rows";
import { passwordTexts, textRule, texts } from "./texts";

/** A password that was chosen is changed by the way for a forgotten one. */
export function LoginPasswordRow() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { user } = useAuth();
  const [open, setOpen] = useState(false);
  // The dialog stands beside the two rows and not inside the first, so it is not torn down if the
  // user comes to have a password while it is still open.
  return (
    <>
      {user && lacksOwnPassword(user) ? (
        <SettingsRow
          icon={Lock}
          label={texts.loginPassword}
          value={t(passwordTexts.notSet)}
          onClick={() => setOpen(true)}
        />
      ) : (
        <ComingSoonRow
          icon={Lock}
          label={texts.loginPassword}
          meanwhile={{ label: texts.forgotPassword, onClick: () => navigate(RECOVERY_PATHS.hub) }}
        />
      )}
      {user && <FirstPasswordDialog user={user} open={open} onOpenChange={setOpen} />}
    </>
  );
}

interface FirstPasswordDialogProps {
  user: User;
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

function FirstPasswordDialog({ user, open, onOpenChange }: FirstPasswordDialogProps) {
  const t = useText(textRule);
  const choose = useMutation({
    mutationFn: (password: string) => chooseOwnPassword(user, password),
    // Runs only after chooseOwnPassword has resolved; a failure leaves the dialog open for another
    // try.
    onSuccess() {
      toast.success(t(passwordTexts.saved));
      onOpenChange(false);
    },
    // Gives explainFailure a wording of this dialog's own for sign_in_too_old.
    onError: (error) =>
      toast.error(t(texts.notChanged), {
        description: explainFailure(error, { sign_in_too_old: passwordTexts.notConfirmed }),
      }),
  });
  // The minimum length is the one from the sign-up rules, so both places change together. Two of
  // the form's texts are borrowed from the password reset, and an edit there shows here too.
  return (
    <Dialog
      size="sm"
      open={open}
      onOpenChange={onOpenChange}
      title={t(passwordTexts.title)}
      description={t(passwordTexts.purpose)}
    >
      <NewPasswordForm
        requireBoth
        minLength={MIN_PASSWORD_LENGTH}
        words={{
          password: t(passwordTexts.password),
          confirmation: t(resetTexts.confirmation),
          submit: t(passwordTexts.save),
          tooShort: t(passwordTexts.tooShort),
          mismatch: t(resetTexts.mismatch),
        }}
        busy={choose.isPending}
        onSubmit={choose.mutate}
      />
    </Dialog>
  );
}
