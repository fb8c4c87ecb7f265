/*
 * Reads where a user stands in an organisation and sends the changes made to it. The organisation
 * and its members are fetched together, and from both comes one answer: owner, member or neither.
 * The query keeps that answer under a key that begins with "organization", the same word that
 * reloadOrganization reloads by. Adding, removing, handing over and deactivating are deeds, whose
 * `act` gets an idempotency key and adds it to the call, while a change of permissions goes out
 * without one.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { readAllRows } from "@/core/backend/rows";
import type { FunctionName, InputOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import type { FoundUser } from "@/core/identity/findByNumber";
import { readPeople } from "@/core/identity/people";
import type { Permissions } from "./permissions";

export type Organization = Row<"organizations">;

/**
 * A value that is no boolean counts as not granted, so { "finance.view": true, "ops.publish":
 * "yes" } becomes true and false. Only single values are forgiven: permissions that are no object
 * at all still throw and fail the whole read.
 */
const permissionsSchema = z.record(z.string(), z.catch(z.boolean(), false));

/** The row rules show the owner every member, and a member only themselves. */
async function readMembers(orgId: string) {
  const rows = await readAllRows(() =>
    supabase
      .from("organization_members")
      .select("user_id, permissions, added_at")
      .eq("org_id", orgId)
      .order("added_at", { ascending: false })
      .order("id"),
  );
  const people = await readPeople(rows.map((row) => row.user_id));
  // A member whom readPeople did not find stays in the list, with an empty number and no display
  // name.
  return rows.map(({ user_id, permissions, added_at }) => ({
    userId: user_id,
    addedAt: added_at,
    permissions: permissionsSchema.parse(permissions),
    zumiNumber: people.get(user_id)?.zumi_number ?? "",
    displayName: people.get(user_id)?.display_name,
  }));
}

export type Member = Awaited<ReturnType<typeof readMembers>>[number];

export type Standing =
  | { role: "owner"; org: Organization; members: Member[] }
  | { role: "member"; org: Organization; own: Member }
  | { role: "none"; reason: "notFound" | "notMember" };

async function readStanding(orgId: string, userId: string): Promise<Standing> {
  // An id that is no GUID, such as "abc", is answered here without any request.
  if (!z.guid().safeParse(orgId).success) return { role: "none", reason: "notFound" };
  // Neither read waits for the other, and if one fails, the standing fails with it. maybeSingle
  // gives null for no row instead of an error.
  const [org, members] = await Promise.all([
    unwrap(supabase.from("organizations").select().eq("id", orgId).maybeSingle()),
    readMembers(orgId),
  ]);
  // No row can mean an unknown id or an organisation that this user may not see, so a second
  // question tells the two apart.
  if (!org) {
    const exists = await unwrap(supabase.rpc("organization_exists", { p_id: orgId }));
    return { role: "none", reason: exists ? "notMember" : "notFound" };
  }
  // Ownership is settled before the member list is searched, so an owner needs no member row, and
  // one who has such a row is still the owner.
  if (org.owner_user_id === userId) return { role: "owner", org, members };
  const own = members.find((member) => member.userId === userId);
  return own ? { role: "member", org, own } : { role: "none", reason: "notMember" };
}

export const standingQuery = (orgId: string, userId: string) =>
  queryOptions({
    queryKey: ["organization", orgId, userId],
    queryFn: () => readStanding(orgId, userId),
    // A lost role must not open the page from the cache.
    gcTime: 0,
  });

export const reloadOrganization = () => reloadQueries(["organization"]);

/**
 * What a caller supplies. The key is left out because `act` receives it separately.
 */
type Unkeyed<Name extends FunctionName> = Omit<InputOf<Name>, "idempotency_key">;

const membership = defineDeed("org-membership", () => ({
  act: (member: Unkeyed<"org-member-add">, idempotency_key) =>
    unwrap(callApi("org-member-add", { ...member, idempotency_key })),
}));

export const addMember = (org_id: string, user: FoundUser, permissions: Permissions) =>
  performDeed(membership(), {
    org_id,
    target_zumi_number: user.zumi_number,
    target_user_id: user.user_id,
    permissions,
  });

/**
 * Sends `read` beside the new permissions, so a caller needs both sets.
 */
export const updatePermissions = (
  org_id: string,
  member_user_id: string,
  permissions: Permissions,
  read: Permissions,
) => unwrap(callApi("org-member-update-permissions", { org_id, member_user_id, permissions, read }));

const dismissal = defineDeed("org-dismissal", () => ({
  // addedAt belongs to the order but is taken out here, so the backend gets only the ids and the
  // key.
  act: ({ addedAt, ...member }: Unkeyed<"org-member-remove"> & { addedAt: string }, idempotency_key) =>
    unwrap(callApi("org-member-remove", { ...member, idempotency_key })),
}));

/** Also for members who leave. The time tells one who was let in again from the one who had gone. */
export const removeMember = (org_id: string, { userId, addedAt }: Member) =>
  performDeed(dismissal(), { org_id, member_user_id: userId, addedAt });

const handover = defineDeed("org-handover", () => ({
  act: (order: Unkeyed<"org-transfer-owner">, idempotency_key) =>
    unwrap(callApi("org-transfer-owner", { ...order, idempotency_key })),
}));

export const transferOwnership = (org_id: string, heir: FoundUser, confirmation_token: string) =>
  performDeed(handover(), {
    org_id,
    new_owner_zumi_number: heir.zumi_number,
    new_owner_user_id: heir.user_id,
    confirmation_token,
  });

const deactivation = defineDeed("org-deactivation", () => ({
  act: (order: Unkeyed<"org-deactivate">, idempotency_key) =>
    unwrap(callApi("org-deactivate", { ...order, idempotency_key })),
}));

export const deactivate = (org_id: string, confirmation_text: string) =>
  performDeed(deactivation(), { org_id, confirmation_text });
