/*
 * Offers to log out if there is an account, and a link to the login page if there is none. Logging
 * out asks first, then ends the local session and goes to the start page.
 */
import { LogOut } from "lucide-react";
// biome-ignore lint/style/noRestrictedImports: signing out leads away from whatever page is open
import { useNavigate } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { signOutLocal } from "@/core/auth/signOutLocal";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { confirm } from "@/ui/overlays/confirm";
import { textRule, texts } from "./texts";

export function SessionButton() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { accountId } = useAuthReady();

  async function logOut() {
    const confirmed = await confirm({
      title: t(texts.confirmLogout),
      description: t(texts.sureToLogout),
      confirmLabel: t(texts.logout),
      danger: true,
    });
    if (!confirmed) return;
    // Awaited, so that the start page is not opened while the session is still being ended.
    await signOutLocal();
    // Replaces the settings' entry in the history, so that going back does not land on it again.
    navigate("/", { replace: true });
  }

  return accountId ? (
    <Button variant="danger-soft" icon={LogOut} onClick={logOut}>
      {t(texts.logOut)}
    </Button>
  ) : (
    <ButtonLink to="/login">{t(texts.logIn)}</ButtonLink>
  );
}
