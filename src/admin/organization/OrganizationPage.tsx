/*
 * Shows an organisation to its owner or to a member, and turns others away. The user's standing is
 * read once for the page, and its role decides what follows: none leads to a message and the
 * profile, an owner gets the sections for managing members and the organisation, and a member sees
 * their own permissions and a way to leave. The general details and the apps section are common to
 * both roles.
 */
import { useQuery } from "@tanstack/react-query";
import { Building2, Check, LogOut, Mail } from "lucide-react";
import { useEffect } from "react";
import { Navigate, useParams } from "react-router";
import { toast } from "sonner";
import { ToSignIn } from "@/core/auth/ToSignIn";
import { reloadMyOrganizations } from "@/core/identity/useMyOrganizations";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { IconTile } from "@/ui/content/IconTile";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { useNavigate } from "@/ui/frame/useNavigate";
import { confirm } from "@/ui/overlays/confirm";
import { AccountGate } from "../panelKit/access/AccountGate";
import { shortId } from "../panelKit/display/figures";
import { Mono } from "../panelKit/display/layout";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { type Member, type Organization, removeMember, type Standing, standingQuery } from "./api";
import { OwnerSections } from "./OwnerSections";
import { PROFILE_PATH } from "./paths";
import { grantedKeys, type Permissions } from "./permissions";
import { texts } from "./texts";
import { useOrgChange } from "./useOrgChange";

export default function OrganizationPage() {
  const { org_id = "" } = useParams();
  return (
    <AccountGate visitor={<ToSignIn />}>
      {(userId) => <OrganizationFor orgId={org_id} userId={userId} />}
    </AccountGate>
  );
}

function OrganizationFor({ orgId, userId }: { orgId: string; userId: string }) {
  const t = useConsoleText();
  const query = useQuery(standingQuery(orgId, userId));
  // OrganizationHome draws its own Page, titled with the organisation's name. That name is not
  // known before the answer comes, so the frame puts a general title around the state it is given.
  return (
    <QueryView
      query={query}
      frame={(state) => (
        <Page title={t(texts.info)} alwaysBackTo={PROFILE_PATH}>
          {state}
        </Page>
      )}
    >
      {(standing) =>
        standing.role === "none" ? (
          <TurnAway reason={t(texts[standing.reason])} />
        ) : (
          <OrganizationHome standing={standing} />
        )
      }
    </QueryView>
  );
}

/**
 * Explains the refusal and leaves in the same step. The message is a toast because it has to
 * outlast this component, which goes away with the redirect.
 */
function TurnAway({ reason }: { reason: string }) {
  useEffect(() => {
    // The fixed id makes a repeated run of the effect replace the toast, where a second one would
    // otherwise be stacked on it.
    toast.error(reason, { id: "organization-refused" });
    // The user's own list of organisations may still name this one, so it is read again. The
    // redirect does not wait for that.
    void reloadMyOrganizations();
  }, [reason]);
  return <Navigate to={PROFILE_PATH} replace />;
}

/**
 * Standings without a role are excluded by the type, so org is present here. Comparing role also
 * narrows the type: members can be read only for an owner and own only for a member, which is why
 * those parts stay behind their checks.
 */
function OrganizationHome({ standing }: { standing: Exclude<Standing, { role: "none" }> }) {
  const t = useConsoleText();
  const { org, role } = standing;
  return (
    <Page
      title={org.org_name}
      alwaysBackTo={PROFILE_PATH}
      leading={<IconTile icon={Building2} tone="brand" size="sm" />}
      actions={<Badge variant={role === "owner" ? "accent" : "secondary"}>{t(texts[role])}</Badge>}
    >
      <OrganizationInfo org={org} isOwner={role === "owner"} />
      {role === "owner" && <OwnerSections org={org} members={standing.members} />}
      <Section title={t(texts.appsHub)}>
        <ListGroup>
          <ListRow
            icon={Mail}
            title="letterloom"
            description={t(texts.letterloomNote)}
            value={<Badge variant="warning">{t(texts.soon)}</Badge>}
            to="/home/admin/org/apps-letterloom"
          />
        </ListGroup>
      </Section>
      {role === "member" && (
        <>
          <MyPermissions permissions={standing.own.permissions} />
          <LeaveButton org={org} own={standing.own} />
        </>
      )}
    </Page>
  );
}

/**
 * A missing kyc_passed_at shows as a dash and is not passed to the date formatter. Anyone but the
 * owner sees just a shortened form of the owner's id, followed by an ellipsis.
 */
function OrganizationInfo({ org, isOwner }: { org: Organization; isOwner: boolean }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  return (
    <Section title={t(texts.info)}>
      <Card>
        <DetailList>
          <Detail label={t(texts.name)}>{org.org_name}</Detail>
          <Detail label={t(texts.country)}>{org.country_code}</Detail>
          <Detail label={t(texts.verifiedAt)}>
            {org.kyc_passed_at ? date(org.kyc_passed_at, "date") : "—"}
          </Detail>
          <Detail label={t(texts.createdAt)}>{date(org.created_at, "date")}</Detail>
          <Detail label="Owner">{isOwner ? t(texts.me) : `${shortId(org.owner_user_id)}…`}</Detail>
        </DetailList>
      </Card>
    </Section>
  );
}

function MyPermissions({ permissions }: { permissions: Permissions }) {
  const t = useConsoleText();
  // Keys that are not granted are left out, so a member whose record grants nothing gets the empty
  // state in place of a blank group.
  const keys = grantedKeys(permissions);
  return (
    <Section title={t(texts.myPermissions)}>
      <ListGroup>
        {keys.length === 0 && <EmptyState title={t(texts.noneGranted)} className="py-6" />}
        {keys.map((key) => (
          <ListRow key={key} icon={Check} tone="success" title={<Mono>{key}</Mono>} />
        ))}
      </ListGroup>
    </Section>
  );
}

/** Nobody is asked before they are made a member. */
function LeaveButton({ org, own }: { org: Organization; own: Member }) {
  const t = useConsoleText();
  const navigate = useNavigate();
  // Leaving is the same removeMember call that an owner makes for a member, here with the user's
  // own record. Success leads to the profile and does not reload the organisation, and the history
  // entry is replaced so that going back does not reopen the page of an organisation just left.
  const leaving = useOrgChange(
    () => removeMember(org.id, own),
    texts.left,
    () => navigate(PROFILE_PATH, { replace: true }),
  );

  // Nothing is sent until the confirmation resolves to true; a refusal simply ends here.
  async function leave() {
    const title = t(texts.confirmLeaving(org.org_name));
    if (await confirm({ title, confirmLabel: t(texts.leave), danger: true })) leaving.mutate();
  }

  return (
    <Button block variant="danger-soft" icon={LogOut} loading={leaving.isPending} onClick={leave}>
      {t(texts.leave)}
    </Button>
  );
}
