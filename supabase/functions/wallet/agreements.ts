import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { publicFunction, userFunction } from "../_shared/serverFunction.ts";

const wanted = z.object({ agreement_key: z.string().max(100), language: z.string().max(20).default("zh") });

export const fetchAgreement = publicFunction({
  name: "legal-agreement-fetch",
  whileHeld: "Only reads.",
  input: wanted,
  async handle({ input: { agreement_key, language }, user, sql }) {
    const [found] = await sql<{ needs_acceptance: boolean }[]>`
      select agreement_key, version, language, title, effective_date::text, content, key_points,
        private.needs_acceptance(${user?.id ?? null}, agreement_key)
      from private.agreement_in_force(${agreement_key}, ${language})`;
    if (!found) throw new Refusal("NOT_FOUND", "No version of this agreement is in force.");

    const { needs_acceptance, ...agreement } = found;
    return { agreement, needs_acceptance };
  },
});

export const acceptAgreement = userFunction({
  name: "legal-agreement-accept",
  input: wanted.extend({ version: z.string().max(100) }),
  async handle({ input: { agreement_key, version, language }, user, sql }) {
    const [inForce] = await sql<{ language: string }[]>`
      select language from private.agreement_in_force(${agreement_key}, ${language}) where version = ${version}`;
    if (!inForce) throw new Refusal("CONFLICT", "This version of the agreement is not in force.");

    await sql`
      insert into user_agreement_acceptances (user_id, agreement_key, version, language)
      values (${user.id}, ${agreement_key}, ${version}, ${inForce.language})
      on conflict do nothing`;
    return { ok: true };
  },
});
