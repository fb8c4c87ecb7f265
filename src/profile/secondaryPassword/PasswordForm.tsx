/*
 * Renders a dialog with two or three password fields and sends them to changeSecondaryPassword. On
 * submit the caller's findGap is asked first and findFlaw second; the first complaint is shown
 * below the fields and stops the request. A success shows a toast and closes the dialog, while a
 * failure goes through onFailure and leaves the dialog open with what was typed.
 */
import { Lock } from "lucide-react";
import { useId, useState } from "react";
import { toast } from "sonner";
import { explainLongPassword } from "@/accounts/register/signupRules";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { Button } from "@/ui/actions/Button";
import { Form } from "@/ui/forms/Form";
import { PasswordInput } from "@/ui/forms/PasswordInput";
import { Dialog } from "@/ui/overlays/Dialog";
import { changeSecondaryPassword } from "./api";

/**
 * Both the starting state and what close puts back, so that a dialog opened again shows none of
 * the earlier passwords.
 */
const EMPTY = { current: "", next: "", repeated: "" };
const PLACEHOLDERS = { current: "当前密码", next: "新密码（至少 6 位）", repeated: "确认新密码" };

type Passwords = typeof EMPTY;

export interface DialogState {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

interface PasswordFormProps extends DialogState {
  words: Record<"title" | "description" | "save" | "saved", string>;
  asksCurrent: boolean;
  /** What to say of a field that was left empty, if there is one. */
  findGap(passwords: Passwords): string | undefined;
  /** Gives the line for a failure, or nothing once it has been reported otherwise. */
  onFailure(error: unknown): string | undefined;
}

/**
 * Returns the first flaw only, and the length comes first: "abc" repeated as "abd" is told that it
 * is too short, not that the two differ.
 */
function findFlaw({ next, repeated }: Passwords) {
  if (next.length < 6) return "新密码至少 6 位";
  if (next !== repeated) return "两次输入的新密码不一致";
  return explainLongPassword(next) ?? undefined;
}

/** What both secondary-password dialogs are made of. They are Chinese in every language. */
export function PasswordForm({
  open,
  onOpenChange,
  words,
  asksCurrent,
  findGap,
  onFailure,
}: PasswordFormProps) {
  // Ties the save button to the form by id, since the footer is rendered outside the form element
  // and could not submit it otherwise.
  const formId = useId();
  const [passwords, setPasswords] = useState(EMPTY);
  const [error, setError] = useState<string>();
  // Without asksCurrent the field is not shown, and current is sent as the empty string it started
  // with.
  const fields: (keyof Passwords)[] = asksCurrent ? ["current", "next", "repeated"] : ["next", "repeated"];

  // Cancelling, the dialog's own closing and a success all come through here, so the fields are
  // wiped whichever way is taken.
  function close() {
    setPasswords(EMPTY);
    setError(undefined);
    onOpenChange(false);
  }

  const change = useExclusiveMutation({
    mutationFn: changeSecondaryPassword,
    onSuccess() {
      toast.success(words.saved);
      close();
    },
    // An undefined from onFailure leaves no line in the form, for a failure that was told
    // elsewhere.
    onError: (failure) => setError(onFailure(failure)),
  });

  function submit() {
    const mistake = findGap(passwords) ?? findFlaw(passwords);
    // Set even without a mistake, so that the line of an earlier attempt is gone before the
    // request starts.
    setError(mistake);
    if (!mistake) change.mutate(passwords);
  }

  return (
    <Dialog
      size="sm"
      open={open}
      onOpenChange={close}
      title={words.title}
      description={words.description}
      footer={
        <>
          <Button variant="secondary" onClick={close}>
            取消
          </Button>
          <Button type="submit" form={formId} loading={change.isPending}>
            {change.isPending ? "保存中..." : words.save}
          </Button>
        </>
      }
    >
      <Form id={formId} onSubmit={submit}>
        {fields.map((field, place) => (
          <PasswordInput
            key={field}
            icon={Lock}
            autoFocus={place === 0}
            autoComplete="off"
            aria-label={PLACEHOLDERS[field]}
            placeholder={PLACEHOLDERS[field]}
            value={passwords[field]}
            onChange={(event) => setPasswords({ ...passwords, [field]: event.target.value })}
          />
        ))}
        {error && (
          <p role="alert" className="text-danger text-sm">
            {error}
          </p>
        )}
      </Form>
    </Dialog>
  );
}
