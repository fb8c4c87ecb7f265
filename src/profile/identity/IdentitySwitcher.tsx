/*
 * Offers a menu for choosing whether to act personally or for one of the user's organisations. The
 * current identity comes from a shared hook and a choice goes back through it, so nothing is kept
 * here. While the organisations are still loading, the expected rows decide whether a disabled
 * button already takes its place; with no row to expect, nothing is shown.
 */
import { Building2, ChevronDown, UserRound } from "lucide-react";
import { useExpectedRows } from "@/core/cache/useExpectedRows";
import { useActiveIdentity } from "@/core/identity/useActiveIdentity";
import { useMyOrganizations } from "@/core/identity/useMyOrganizations";
import { useText } from "@/core/language/useText";
import type { ActiveIdentity } from "@/platform/activeIdentity";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Menu, MenuItem } from "@/ui/overlays/Menu";
import { textRule, texts } from "./texts";

/**
 * Owners and members share the building; only the badge in the label tells them apart.
 */
const iconOf = ({ type }: ActiveIdentity) => (type === "personal" ? UserRound : Building2);

/**
 * The type of an organisation's identity doubles as the key of its badge text, so `texts` needs an
 * entry for each.
 */
function IdentityLabel({ identity: { type, org_name } }: { identity: ActiveIdentity }) {
  const t = useText(textRule);
  if (type === "personal") return t(texts.personal);
  return (
    <>
      <span className="truncate">{org_name}</span>
      <Badge variant="accent">{t(texts[type])}</Badge>
    </>
  );
}

/** Lets someone who belongs to an organisation act for it. */
export function IdentitySwitcher() {
  const { identity, setIdentity } = useActiveIdentity();
  const { owner_orgs, member_orgs, isKnown } = useMyOrganizations();
  const belongs = owner_orgs.length + member_orgs.length > 0;
  // Undefined says that the answer is not known yet, which differs from an empty list: that one
  // says that the user belongs to no organisation.
  const rows = useExpectedRows("identity", isKnown ? (belongs ? ["switcher"] : []) : undefined);
  if (rows.length === 0) return null;

  // The personal identity comes first and has no `org_id`, so its key in the menu reads
  // "personal:undefined". Keys and check marks use the type together with the id, so an
  // organisation that stood in both lists would give two separate entries, of which only the
  // active one is checked. Each choice carries the organisation's name, so its label needs no
  // lookup.
  const choices: ActiveIdentity[] = [
    { type: "personal" },
    ...owner_orgs.map(({ id, org_name }) => ({ type: "org_owner" as const, org_id: id, org_name })),
    ...member_orgs.map(({ id, org_name }) => ({ type: "org_member" as const, org_id: id, org_name })),
  ];

  return (
    <Menu
      className="w-(--radix-popper-anchor-width)"
      trigger={
        <Button
          block
          disabled={!isKnown}
          variant="secondary"
          icon={iconOf(identity)}
          className="group justify-start"
        >
          <IdentityLabel identity={identity} />
          <ChevronDown aria-hidden className="ml-auto transition-transform group-aria-expanded:rotate-180" />
        </Button>
      }
    >
      {choices.map((choice) => (
        <MenuItem
          key={`${choice.type}:${choice.org_id}`}
          icon={iconOf(choice)}
          checked={choice.type === identity.type && choice.org_id === identity.org_id}
          className="aria-checked:bg-accent-soft"
          onSelect={() => setIdentity(choice)}
        >
          <IdentityLabel identity={choice} />
        </MenuItem>
      ))}
    </Menu>
  );
}
