import { useText } from "@/core/language/useText";
import { Input } from "@/ui/forms/Input";
import { texts } from "../texts";
import type { Registration } from "../useRegistration";

export function EmailField({ registration }: { registration: Registration }) {
  const t = useText();
  const label = t(texts.emailField);
  return (
    <Input
      required
      type="email"
      autoComplete="email"
      aria-label={label}
      placeholder={label}
      {...registration.field("email")}
    />
  );
}

export function InviteField({ registration }: { registration: Registration }) {
  const t = useText();
  if (!registration.asksForInviteCode) return null;
  const label = t(texts.inviteField);
  return (
    <Input autoComplete="off" aria-label={label} placeholder={label} {...registration.field("inviteCode")} />
  );
}
