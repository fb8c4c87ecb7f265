import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { CardStep } from "../frame/CardStep";
import { changePassword } from "../recovery/api";
import { NewPasswordForm } from "../recovery/NewPasswordForm";
import { newPasswordRefusals, resetTexts } from "../recovery/reset/texts";
import { MIN_PASSWORD_LENGTH } from "../register/signupRules";
import { texts } from "./texts";

/** For a link opened away from the sign-up: nothing shows that the password typed there was this person's. */
export function RepeatPasswordStep({ onSaved }: { onSaved: () => void }) {
  const t = useText();
  const save = useMutation({
    mutationFn: (password: string) => unwrap(changePassword(password)),
    onSuccess: onSaved,
    onError: (error) => toast.error(explainFailure(error, newPasswordRefusals)),
  });
  return (
    <CardStep title={t(texts.password.title)} description={t(texts.password.line)}>
      <NewPasswordForm
        minLength={MIN_PASSWORD_LENGTH}
        words={{
          password: t(texts.password.field),
          confirmation: t(resetTexts.confirmation),
          submit: t(texts.password.submit),
          tooShort: t(texts.password.tooShort),
          mismatch: t(resetTexts.mismatch),
        }}
        busy={save.isPending}
        onSubmit={save.mutate}
      />
    </CardStep>
  );
}
