/*
 * Draws an enterprise panel with the administered account's id as its scope, and hands
 * EnterpriseGate a redirect to /home/admin/org, replacing the history entry, as the view for
 * denied visitors.
 */
import { Navigate } from "react-router";
import { PanelPage } from "../scoped/PanelPage";
import { EnterpriseGate } from "./EnterpriseGate";
import { ENTERPRISE_PANEL_TITLES } from "./texts";

export default function OrgAdminPanelPage() {
  return (
    <PanelPage titles={ENTERPRISE_PANEL_TITLES} home="/home/admin/org">
      {(Panel) => (
        <EnterpriseGate denied={<Navigate to="/home/admin/org" replace />}>
          {(accountId) => <Panel scope={{ tier: "enterprise", accountId }} />}
        </EnterpriseGate>
      )}
    </PanelPage>
  );
}
