/*
 * Sets up organisations, enterprise accounts and platform owners for tests, mostly by writing rows
 * through the shared `sql` handle. Helpers take users made beforehand and change what the database
 * holds about them, so the user objects stay as they were. An enterprise builds on the plain
 * organisation helper, while feedback goes through the user's own client.
 */
import { sql } from "../backend.ts";
import { createUser, type TestUser } from "../users.ts";
import { grantAdminRole, openAdminSession } from "./admins.ts";

type User = { id: string };
type Id = [{ id: string }];

/**
 * Updates an existing `users` row; an id without one changes nothing and raises no error.
 */
export async function passStrictKyc(user: User) {
  await sql`
    update users set kyc_status = 'verified',
      kyc_video_done = true, kyc_address_done = true, kyc_assets_done = true, kyc_interview_done = true
    where user_id = ${user.id}`;
}

export async function createVerifiedUser() {
  const user = await createUser();
  await passStrictKyc(user);
  return user;
}

/** An active organisation named "Acme", whose members may view its ledger. Gives its id. */
export async function createOrganization(owner: User, members: User[] = []) {
  const [{ id }] = await sql<Id>`
    insert into organizations (org_name, country_code, owner_user_id, kyc_passed_at)
    values ('Acme', 'US', ${owner.id}, now()) returning id`;
  // The owner gets no row here unless also listed in `members`; an empty list adds none.
  for (const member of members) {
    await sql`
      insert into organization_members (org_id, user_id, permissions)
      values (${id}, ${member.id}, '{"finance.view": true}')`;
  }
  return id;
}

/** Makes the user an enterprise account that administers itself, with one partner. Gives its organisation's id. */
export async function makeEnterprise(user: TestUser, { steppedUp = true } = {}) {
  await sql`update user_profiles set is_enterprise_account = true where user_id = ${user.id}`;
  await grantAdminRole(user, { tier: "enterprise", scope_id: user.id });
  // With `steppedUp` false the role is still granted, but no admin session is opened here.
  if (steppedUp) await openAdminSession(user, { admin_tier: "enterprise" });
  // Must come before the partner insert, which stores this id as `organization_id`.
  const orgId = await createOrganization(user);
  await sql`
    insert into external_partners
      (partner_user_id, partner_zumi_number, partner_type, partner_display_name, role, organization_id, business_keys)
    values (${user.id}, ${user.zumiNumber}, 'individual', ${`Partner of ${user.displayName}`}, 'sponsor', ${orgId},
      '{mall_digital}')`;
  return orgId;
}

export async function makePlatformOwner(user: User) {
  await sql`
    insert into admin_roles (user_id, tier, notes)
    values (${user.id}, 'platform', private.setting_text('admin.owner_marker', null))`;
}

/** Sends feedback as the app does, and gives its message's id. */
export async function reportBug({ id, client }: TestUser, severity: string, text: string) {
  // The recipient is looked up by number because its id is not fixed here; without such a row,
  // reading `centre.id` throws.
  const [centre] = await sql<Id>`select user_id as id from users where zumi_number = '21150002001'`;
  const { data } = await client
    .rpc("send_feedback_message", {
      p_sender_id: id,
      p_recipient_id: centre.id,
      p_ticket_id: "FB-1",
      p_content: text,
      p_metadata: { type: "bug", severity },
    })
    .throwOnError();
  return data;
}
