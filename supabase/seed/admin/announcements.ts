/*
 * Inserts one live announcement that starts at once and whose target filter names only Kenji.
 */
import type { SeedContext } from "../context.ts";
import { demoUsers } from "../core.ts";

export async function seedAnnouncements({ sql }: SeedContext) {
  await sql`
    insert into platform_announcements (title, body, severity, status, target_filter, starts_at)
    values ('Thanks for joining us early', 'More to come · 敬请期待',
            'info', 'live', ${sql.json({ user_ids: [demoUsers.kenji.id] })}, now())`;
}
