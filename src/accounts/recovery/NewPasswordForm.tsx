import { LockKeyhole } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { isSyntheticEmail } from "@/core/identity/isSyntheticEmail";
import { Button } from "@/ui/actions/Button";
import { Form } from "@/ui/forms/Form";
import { PasswordInput } from "@/ui/forms/PasswordInput";
import { explainLongPassword } from "../register/signupRules";

/** For a password that is reset by the mailed link or by the quiz. */
export const MIN_RESET_LENGTH = 8;

interface NewPasswordFormProps {
  minLength: number;
  words: Record<"password" | "confirmation" | "submit" | "tooShort" | "mismatch", string>;
  /** Keeps the button disabled while a field is empty. */
  requireBoth?: boolean;
  busy: boolean;
  /** Whose password it is, if not the signed-in user's. */
  account?: string;
  onSubmit: (password: string) => void;
}

/** A new password, typed twice. Only one of a sound length that is confirmed is handed on. */
export function NewPasswordForm({
  minLength,
  words,
  requireBoth,
  busy,
  account,
  onSubmit,
}: NewPasswordFormProps) {
  const [password, setPassword] = useState("");
  const [confirmation, setConfirmation] = useState("");
  const { user } = useAuthReady();
  const username = account ?? user?.email;

  function submit() {
    const tooLong = explainLongPassword(password);
    if (password.length < minLength) toast.error(words.tooShort);
    else if (tooLong) toast.error(tooLong);
    else if (password !== confirmation) toast.error(words.mismatch);
    else onSubmit(password);
  }

  const field = (label: string, value: string, setValue: (value: string) => void) => (
    <PasswordInput
      icon={LockKeyhole}
      autoComplete="new-password"
      aria-label={label}
      placeholder={label}
      value={value}
      onChange={(event) => setValue(event.target.value)}
    />
  );

  return (
    <Form onSubmit={submit} className="gap-3">
      {/* Or a password manager keeps the new one as nobody's, and goes on filling in the old one. */}
      {username && !isSyntheticEmail(username) && (
        <input hidden readOnly autoComplete="username" value={username} />
      )}
      {field(words.password, password, setPassword)}
      {field(words.confirmation, confirmation, setConfirmation)}
      <Button
        type="submit"
        size="lg"
        block
        loading={busy}
        disabled={requireBoth && !(password && confirmation)}
      >
        {words.submit}
      </Button>
    </Form>
  );
}
