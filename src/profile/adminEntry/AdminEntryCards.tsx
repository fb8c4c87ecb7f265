/*
 * Lists the admin consoles open to this user: one row for platform admins, one for enterprise
 * accounts, and nothing for anyone else. A row links straight to its console if the present admin
 * session is enough. Otherwise a tap stores the console's path, which opens the step-up dialog,
 * and success there leads on to that path.
 */
import { Building2, Landmark } from "lucide-react";
import { useState } from "react";
import { AdminStepUpDialog } from "@/core/admin/AdminStepUpDialog";
import { useAdminSession } from "@/core/admin/useAdminSession";
import { usePlatformAdminScopes } from "@/core/admin/usePlatformAdminScopes";
import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { useNavigate } from "@/ui/frame/useNavigate";
import { textRule, texts } from "./texts";
import { useEnterpriseAccount } from "./useEnterpriseAccount";

/** The ways into the consoles that the user may open, each behind the secondary password. */
export function AdminEntryCards() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { scopes, isOwner, isPlatformAdmin, loading } = usePlatformAdminScopes();
  const enterprise = useEnterpriseAccount();
  const { session, hasSession } = useAdminSession();
  // Does two jobs: any path opens the dialog, and it is also where success leads. Null means
  // closed.
  const [awaitedPath, setAwaitedPath] = useState<string | null>(null);
  // Waits for both answers, so the rows do not appear one after the other. Hooks have to stay
  // above this return, or their number would change between renders.
  if (loading || enterprise.loading || !(isPlatformAdmin || enterprise.isEnterprise)) return null;

  // Gives the props that make a row either a link or a button: `{ to }` when admitted, otherwise a
  // click that asks for the password first.
  const entrance = (path: string, admitted: boolean) =>
    admitted ? { to: path } : { onClick: () => setAwaitedPath(path) };
  // The platform row needs a session of this tier, while the organization row goes by `hasSession`
  // alone.
  const hasPlatformSession = session?.admin_tier === "platform";
  // Scopes are listed as they are, so "a" and "b" read "a, b", unless "*" is among them. An owner
  // sees the trust root title instead.
  const modules = scopes.includes("*") ? t(texts.superAdmin) : scopes.join(", ");

  // The dialog is opened only by a row, so any change it reports is taken as closing and clears
  // the path.
  return (
    <ListGroup>
      {isPlatformAdmin && (
        <ListRow
          chevron
          icon={Landmark}
          title={`${t(texts.platform)} · ${isOwner ? t(texts.trustRoot) : modules}`}
          description={
            <>
              {t(texts.platformScope)}
              {hasPlatformSession ? (
                <span className="block text-success text-xs">{t(texts.sessionActive)}</span>
              ) : (
                <span className="block text-warning text-xs">{t(texts.authRequired)}</span>
              )}
            </>
          }
          {...entrance("/home/admin/platform", hasPlatformSession)}
        />
      )}
      {enterprise.isEnterprise && (
        <ListRow
          chevron
          icon={Building2}
          tone="info"
          title={t(texts.organization)}
          description={
            <>
              {t(texts.organizationKinds)}
              {!hasSession && <span className="block text-warning text-xs">{t(texts.authRequiredTap)}</span>}
            </>
          }
          {...entrance("/home/admin/org", hasSession)}
        />
      )}
      <AdminStepUpDialog
        open={awaitedPath !== null}
        onOpenChange={() => setAwaitedPath(null)}
        onSuccess={() => awaitedPath && navigate(awaitedPath)}
      />
    </ListGroup>
  );
}
