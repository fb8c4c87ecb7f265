import { z } from "zod";
import { operatorFunction } from "./operatorFunction.ts";

export const adminListDelegates = operatorFunction({
  name: "admin-list-delegates",
  module: "*",
  input: z.object({}),
  handle: async ({ sql }) => ({
    rows: await sql`
      select role.id, role.user_id, scope_module, notes, granted_at, display_name, email, zumi_number
      from public.admin_roles role
      join auth.users account on account.id = role.user_id
      left join public.user_profiles profile on profile.user_id = role.user_id
      where tier = 'platform' and revoked_at is null
      order by granted_at`,
  }),
});
