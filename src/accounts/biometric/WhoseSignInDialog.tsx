/*
 * Asks which of the accounts bound on this device is signing in and passes the choice to the
 * question waiting in whoseSignIn. A row answers with its account, and closing the dialog answers
 * null, which ends the sign-in. The dialog has no closed state of its own: it shows for as long as
 * its parent renders it.
 */
import { Fingerprint } from "lucide-react";
import { isSyntheticEmail } from "@/core/identity/isSyntheticEmail";
import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Dialog } from "@/ui/overlays/Dialog";
import { maskEmail } from "../identifier/maskEmail";
import type { BoundAccount } from "./availability";
import { whoseSignIn } from "./whose";

const texts = {
  title: { en: "Who is signing in?", zh: "是谁在登录？" },
  line: { en: "Several accounts use biometrics on this device.", zh: "此设备上有多个账号启用了生物识别。" },
};

/** Enough for its owner. A phone number stands in the made-up address of who signed up with it. */
function nameOf({ userEmail }: BoundAccount): string {
  // Keeps the last four characters before the @, so a local part of 5550001234 shows as •••• 1234.
  return isSyntheticEmail(userEmail)
    ? `•••• ${userEmail.replace(/@.*/, "").slice(-4)}`
    : maskEmail(userEmail);
}

export default function WhoseSignInDialog({ accounts }: { accounts: BoundAccount[] }) {
  const t = useText();
  // One repeated name is enough to show every row's full address, not just those of the equal
  // pair.
  const names = accounts.map(nameOf);
  // A family's addresses may be masked alike.
  const isClear = new Set(names).size === names.length;
  // Looks the question up at the moment of the click, and does nothing if it has gone by then.
  const answer = (account: BoundAccount | null) => whoseSignIn.get()?.answer(account);
  return (
    <Dialog
      open
      size="sm"
      title={t(texts.title)}
      description={t(texts.line)}
      onOpenChange={() => answer(null)}
    >
      <ListGroup variant="inset">
        {accounts.map((account, index) => (
          <ListRow
            key={account.userId}
            icon={Fingerprint}
            title={isClear ? names[index] : account.userEmail}
            onClick={() => answer(account)}
          />
        ))}
      </ListGroup>
    </Dialog>
  );
}
