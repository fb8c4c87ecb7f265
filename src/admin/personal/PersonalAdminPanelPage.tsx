/*
 * Wraps a personal admin panel in the account gate, so the panel is given its scope, the personal
 * tier plus the account id, only once the gate supplies a user id; visitors get ToSignIn instead.
 */
import { ToSignIn } from "@/core/auth/ToSignIn";
import { AccountGate } from "../panelKit/access/AccountGate";
import { PanelPage } from "../scoped/PanelPage";
import { PERSONAL_PANEL_TITLES } from "./texts";

export default function PersonalAdminPanelPage() {
  return (
    <PanelPage titles={PERSONAL_PANEL_TITLES} home="/home/admin/me">
      {(Panel) => (
        <AccountGate visitor={<ToSignIn />}>
          {(userId) => <Panel scope={{ tier: "personal", accountId: userId }} />}
        </AccountGate>
      )}
    </PanelPage>
  );
}
