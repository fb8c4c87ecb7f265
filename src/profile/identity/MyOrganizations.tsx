/*
 * Draws one link row per organisation, owned ones first and then those with mere membership, and
 * draws nothing when both lists are empty.
 */
import { Building2 } from "lucide-react";
import { useMyOrganizations } from "@/core/identity/useMyOrganizations";
import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { textRule, texts } from "./texts";

/** The ways to the organisations that the user belongs to. */
export function MyOrganizations() {
  const t = useText(textRule);
  const { owner_orgs, member_orgs } = useMyOrganizations();
  if (owner_orgs.length + member_orgs.length === 0) return null;

  // Takes the role first and returns the callback for `map`, so both lists share one row.
  // `row("org_owner")` picks `texts.roles.org_owner` as the description.
  const row = (role: "org_owner" | "org_member") => (org: { id: string; org_name: string }) => (
    <ListRow
      key={org.id}
      truncate
      icon={Building2}
      title={org.org_name}
      description={t(texts.roles[role])}
      to={`/home/admin/org/${org.id}`}
    />
  );
  return (
    <ListGroup>
      {owner_orgs.map(row("org_owner"))}
      {member_orgs.map(row("org_member"))}
    </ListGroup>
  );
}
