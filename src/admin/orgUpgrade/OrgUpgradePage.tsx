/*
 * Lets a signed-in user apply for an organisation, or sends them on to the one they own. The
 * founder query and the form can both supply that owned organisation. As soon as either does, the
 * form gives way to a redirect, which also drops the stored application and switches the active
 * identity to the owner's.
 */
import { useQuery } from "@tanstack/react-query";
import { Building2 } from "lucide-react";
import { useEffect, useState } from "react";
import { Navigate } from "react-router";
import { ToSignIn } from "@/core/auth/ToSignIn";
import { setActiveIdentity } from "@/platform/activeIdentity";
import { IconTile } from "@/ui/content/IconTile";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { organizationPath, PROFILE_PATH } from "../organization/paths";
import { AccountGate } from "../panelKit/access/AccountGate";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type Founder, founderQuery } from "./api";
import { OrgUpgradeForm } from "./OrgUpgradeForm";
import { texts } from "./texts";
import { forgetApplication } from "./useApplication";

export default function OrgUpgradePage() {
  const t = useConsoleText();
  return (
    <Page
      title={t(texts.title)}
      backFallback={PROFILE_PATH}
      leading={<IconTile icon={Building2} tone="brand" size="sm" />}
    >
      <AccountGate visitor={<ToSignIn />}>{(userId) => <Upgrade userId={userId} />}</AccountGate>
    </Page>
  );
}

function Upgrade({ userId }: { userId: string }) {
  const query = useQuery(founderQuery(userId));
  // Filled by the form's onOwned. It goes before the query's answer, which was read earlier and
  // may still say that nothing is owned, so the redirect needs no second read.
  const [founded, setFounded] = useState<Founder["owned"]>();
  const owned = founded ?? query.data?.owned;
  if (owned) return <EnterAsOwner userId={userId} org={owned} />;
  return (
    <QueryView query={query}>
      {(founder) => <OrgUpgradeForm founder={founder} onOwned={setFounded} />}
    </QueryView>
  );
}

function EnterAsOwner({ userId, org }: { userId: string; org: NonNullable<Founder["owned"]> }) {
  // Taken apart so that the effect depends on two strings: a new org object with the same contents
  // does not run it again.
  const { id, org_name } = org;
  useEffect(() => {
    // It is still there where the page was reloaded before the answer came.
    forgetApplication(userId);
    setActiveIdentity({ type: "org_owner", org_id: id, org_name });
  }, [userId, id, org_name]);
  // Replaces the history entry, or going back would land here and redirect once more.
  return <Navigate to={organizationPath(id)} replace />;
}
