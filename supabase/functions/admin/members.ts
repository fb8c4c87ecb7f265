import { z } from "zod";
import { deedFunction } from "../_shared/deedFunction.ts";
import { userFunction } from "../_shared/serverFunction.ts";

const MOST_PERMISSION_KEYS = 32;

/** Any key is kept: an edit sends back those of the member's map that the screen does not know. */
const permissions = z
  .record(z.string().regex(/^[a-z_.]{1,40}$/), z.boolean())
  .refine((map) => Object.keys(map).length <= MOST_PERMISSION_KEYS);

const member = z.object({ org_id: z.guid(), member_user_id: z.guid() });

export const addMember = deedFunction({
  name: "org-member-add",
  input: z.object({
    org_id: z.guid(),
    target_zumi_number: z.string().trim().max(32),
    /** Whose name the owner has read beside the number. */
    target_user_id: z.guid().optional(),
    permissions,
  }),
  rateLimit: { calls: 60, seconds: 3600 },
  async handle({ input, user, sql }) {
    await sql`
      select private.add_org_member(
        ${user.id}, ${input.org_id}, ${input.target_zumi_number}, ${input.target_user_id ?? null},
        ${sql.json(input.permissions)})`;
    return { ok: true };
  },
});

export const updatePermissions = userFunction({
  name: "org-member-update-permissions",
  /** With `read`, the permissions that the change began from, it is refused when they have changed since. */
  input: member.extend({ permissions, read: permissions.optional() }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input, user, sql }) {
    await sql`
      select private.set_org_permissions(
        ${user.id}, ${input.org_id}, ${input.member_user_id}, ${sql.json(input.permissions)},
        ${input.read ? sql.json(input.read) : null})`;
    return { ok: true };
  },
});

/** Also for members who leave. */
export const removeMember = deedFunction({
  name: "org-member-remove",
  input: member,
  async handle({ input, user, sql }) {
    await sql`select private.remove_org_member(${user.id}, ${input.org_id}, ${input.member_user_id})`;
    return { ok: true };
  },
});
