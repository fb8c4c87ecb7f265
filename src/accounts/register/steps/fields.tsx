import { useQuery } from "@tanstack/react-query";
import { typedNumberQuery } from "@/core/identity/findByNumber";
import { isZumiNumber, normalizeCallNumber } from "@/core/identity/zumiNumber";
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
    <div>
      <Input
        autoComplete="off"
        aria-label={label}
        placeholder={label}
        {...registration.field("inviteCode")}
      />
      <InviterNote code={registration.draft.inviteCode} />
    </div>
  );
}

/**
 * The sign-up goes on without an inviter whom nobody knows, and later none can be named. A number that its owner has
 * given up finds nobody here, but still counts for them for a while.
 */
function InviterNote({ code }: { code: string }) {
  const t = useText();
  const number = normalizeCallNumber(code);
  const inviter = useQuery(typedNumberQuery(number)).data;

  function note() {
    if (!number) return null;
    if (!isZumiNumber(number)) return texts.invite.form;
    return inviter === null
      ? texts.invite.unknown
      : inviter && texts.invite.by(inviter.display_name || number);
  }

  const told = note();
  return (
    told && (
      <p role="status" className="wrap-anywhere mt-1.5 px-1 text-muted text-sm">
        {t(told)}
      </p>
    )
  );
}
