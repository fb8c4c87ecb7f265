import type { SeedContext } from "./context.ts";

/** The people of the development data. Their ids are fixed, so that later seeds can refer to them. */
export const demoUsers = {
  alice: demoUser(1, {
    name: "Alice Morgan",
    email: "alice@example.com",
    language: "en",
    country: "US",
    gender: "female",
    avatar: "foxai",
  }),
  wei: demoUser(2, {
    name: "陈伟",
    email: "wei@example.com",
    language: "zh",
    country: "CN",
    gender: "male",
    avatar: "pandacore",
  }),
  sofia: demoUser(3, {
    name: "Sofía Reyes",
    email: "sofia@example.com",
    language: "es",
    country: "MX",
    gender: "female",
    avatar: "prismbot",
  }),
  kenji: demoUser(4, {
    name: "Kenji Sato",
    email: "kenji@example.com",
    language: "ja",
    country: "JP",
    gender: "male",
    avatar: "starcore",
  }),
  owner: demoUser(5, {
    name: "Olivia Tan",
    email: "owner@example.com",
    language: "en",
    country: "SG",
    gender: "female",
    avatar: "goldcore",
  }),
};

type Person = Record<"name" | "email" | "language" | "country" | "gender" | "avatar", string>;

function demoUser(serial: number, person: Person) {
  // Some lists show only the start of an id.
  return { id: `d${serial}000000-0000-4000-8000-000000000000`, ...person };
}

export async function seedCore({ sql, admin, settings }: SeedContext) {
  const password = settings.DEMO_PASSWORD;
  if (!password) throw new Error("The setting DEMO_PASSWORD is missing.");

  // One after another, so that they get the same Zumi numbers in every database.
  for (const { id, name, email } of Object.values(demoUsers)) {
    const { error } = await admin.auth.admin.createUser({
      id,
      email,
      password,
      email_confirm: true,
      user_metadata: { display_name: name },
    });
    // A start that was interrupted leaves some of them behind.
    if (error && error.code !== "email_exists") throw error;
  }

  for (const { id, language, country, gender, avatar } of Object.values(demoUsers)) {
    await sql`update users set country_code = ${country} where user_id = ${id}`;
    await sql`
      update user_profiles
      set language = ${language}, gender = ${gender}, avatar_url = ${`template:${avatar}`}
      where user_id = ${id}`;
  }

  await sql`
    insert into admin_roles (user_id, tier, notes)
    values (${demoUsers.owner.id}, 'platform', private.setting_text('admin.owner_marker', null))`;
}
