/*
 * Shows whether the account has a secondary password, and opens the dialog that sets or changes
 * it. A tap without an account asks for sign-in, so the dialog opens only for an account. The
 * dialog stays mounted, and open alone decides whether it is seen.
 */
import { KeyRound } from "lucide-react";
import { useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { SecondaryPasswordDialog } from "../secondaryPassword/SecondaryPasswordDialog";
import { useHasSecondaryPassword } from "../secondaryPassword/useHasSecondaryPassword";
import { textRule, menuTexts as texts } from "./texts";

export function SecondaryPasswordRow() {
  const t = useText(textRule);
  const askToSignIn = useAskToSignIn();
  const { accountId } = useAuthReady();
  // Three states: undefined hides the badge, false shows "Not Set" and true shows "Set". A plain
  // truth test would report "Not Set" before the answer is known.
  const hasPassword = useHasSecondaryPassword();
  const [open, setOpen] = useState(false);

  return (
    <>
      <ListRow
        chevron
        icon={KeyRound}
        title={t(texts.secondaryPassword)}
        description={t(texts.secondaryPasswordNote)}
        value={
          hasPassword !== undefined && (
            <Badge variant={hasPassword ? "success" : "warning"}>
              {t(hasPassword ? texts.set : texts.notSet)}
            </Badge>
          )
        }
        onClick={() => (accountId ? setOpen(true) : askToSignIn())}
      />
      {/* While it is not known, asking for the current password is right either way: a first one ignores it. */}
      <SecondaryPasswordDialog open={open} onOpenChange={setOpen} isUpdate={hasPassword !== false} />
    </>
  );
}
