/*
 * Inserts what the demo people own or have sent: pictures and music, two organisations, an
 * enterprise account, bug reports and a block. The steps run one after another on the caller's
 * sql. They build on earlier seeds: the demo users must exist, and seedEnterprise updates partner
 * rows that the platform console's seed inserts. Run before that seed, the update would match no
 * row and raise no error.
 */
import type { SeedContext } from "../context.ts";
import { demoUsers } from "../core.ts";
import { svgPicture } from "../svgPicture.ts";

const { alice, wei, sofia, kenji } = demoUsers;

export async function seedOwnConsoles(context: SeedContext) {
  await seedCreations(context);
  await seedOrganizations(context);
  await seedEnterprise(context);
  await seedAlerts(context);
  // The direction matters: Alice is the one who blocks, Kenji the one who is blocked.
  await context.sql`insert into user_blocks (blocker_user_id, blocked_user_id) values (${alice.id}, ${kenji.id})`;
}

/** A disc over water, short enough for the column of a cover's address. */
const cover = (sky: string, disc: string) =>
  svgPicture(
    "0 0 10 10",
    `<path d="M0 0h10v10H0z" fill="${sky}"/><circle cx="5" cy="5.5" r="2.5" fill="${disc}"/><path d="M0 6.5h10V10H0z" opacity=".4"/>`,
  );

async function seedCreations({ sql }: SeedContext) {
  // One picture for each of four statuses. Only the sold one has a buyer and a time of sale, and
  // the removed one shows a row without a cover.
  await sql`
    insert into creator_images (creator_id, title, description, status, price_quon, price_usd, buyer_id, sold_at, cover_url)
    values
      (${alice.id}, 'Harbour at dawn', 'A study in violet and gold', 'draft', null, null, null, null, ${cover("#6d4bd8", "#ffd166")}),
      (${alice.id}, 'Paper lanterns', 'From the night market series', 'listed', 12, 8.5, null, null, ${cover("#1e1259", "#ff5f6d")}),
      (${alice.id}, 'Winter fox', null, 'sold', 30, null, ${wei.id}, now(), ${cover("#9cc9e8", "#f97316")}),
      (${alice.id}, 'First sketch', null, 'removed', null, null, null, null, null)`;
  await sql`
    insert into creator_music (creator_id, title, description, status, price_quon)
    values (${alice.id}, 'Rain on the tram', 'Piano, three minutes', 'listed', 5)`;
}

/** No screen sets the four flags of the strict check. Wei has them too, and so can found or receive an organisation. */
async function seedOrganizations({ sql }: SeedContext) {
  await sql`
    update users set kyc_status = 'verified',
      kyc_video_done = true, kyc_address_done = true, kyc_assets_done = true, kyc_interview_done = true
    where user_id in (${alice.id}, ${wei.id})`;
  // The new organisation's id passes straight to the member row within one statement. Alice is its
  // owner; Sofia is a member with two permissions.
  await sql`
    with org as (
      insert into organizations (org_name, country_code, owner_user_id, kyc_passed_at)
      values ('Morgan Studio', 'US', ${alice.id}, now()) returning id
    )
    insert into organization_members (org_id, user_id, permissions)
    select id, ${sofia.id}, ${sql.json({ "finance.view": true, "content.edit": true })} from org`;
}

/** The platform console's seed has given Kenji an application and a pending module. */
async function seedEnterprise({ sql, settings }: SeedContext) {
  await sql`update user_profiles set is_enterprise_account = true where user_id = ${kenji.id}`;
  // Kenji's own id is also the scope, because the enterprise is his user account.
  await sql`insert into admin_roles (user_id, tier, scope_id) values (${kenji.id}, 'enterprise', ${kenji.id})`;
  const password = settings.DEMO_SECONDARY_PASSWORD;
  if (password) await sql`select private.set_secondary_password(${kenji.id}, ${password})`;

  // The organisation is a single row, so both partner rows, Kenji's and Alice's, get the same id.
  // The insert takes place even if no partner row matches.
  await sql`
    with org as (
      insert into organizations (org_name, country_code, owner_user_id, kyc_passed_at)
      values ('Sato Trading', 'JP', ${kenji.id}, now()) returning id
    )
    update external_partners set organization_id = org.id from org
    where partner_user_id in (${kenji.id}, ${alice.id})`;
}

/**
 * Each report becomes a direct message from its sender to the account with the Zumi number below.
 * If no account has that number, the select yields no row and the message is silently left out.
 */
async function seedAlerts({ sql }: SeedContext) {
  const reports = [
    { sender: wei, severity: "P0", content: "充值成功后余额没有变化，银行卡已经扣款。" },
    { sender: sofia, severity: "P1", content: "The app crashes when I open a shop's cover picture." },
    { sender: kenji, severity: "P1", content: "Subtitles stop after a minute of a translated call." },
  ];
  for (const { sender, severity, content } of reports) {
    await sql`
      insert into chat_messages (conversation_id, sender_id, content, metadata)
      select private.find_or_create_direct_chat(${sender.id}, user_id), ${sender.id}, ${content},
        ${sql.json({ type: "bug", source: "settings", severity, p0_alert: true })}
      from users where zumi_number = '21150002001'`;
  }
}
