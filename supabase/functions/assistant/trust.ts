import { z } from "zod";
import { MYAI_CONTRACT_TEXT, MYAI_CONTRACT_VERSION } from "../_shared/catalogues/executionContract.ts";
import { digest } from "../_shared/digest.ts";
import { okFalse, Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

type Answer = [{ reply: object }];

export const signContract = userFunction({
  name: "myai-sign-contract",
  input: z.object({ version: z.string().max(100), payload_hash: z.string().regex(/^[0-9a-f]{64}$/) }),
  // A stopped assistant is signed back to life, and each time leaves a row.
  rateLimit: { calls: 30, seconds: 600 },
  refusalForm: okFalse,
  async handle({ input: { version, payload_hash }, user, sql }) {
    if (version !== MYAI_CONTRACT_VERSION) throw new Refusal("version_not_required");
    if (payload_hash !== (await digest(MYAI_CONTRACT_TEXT))) throw new Refusal("other_text");
    const [{ reply }] = await sql<Answer>`
      select private.sign_contract(${user.id}, ${version}, ${payload_hash}) as reply`;
    return reply;
  },
});

const cap = z.int().min(0);
const names = z.array(z.string().regex(/^[\w:.*-]{1,100}$/)).max(200);

export const createAuthorization = userFunction({
  name: "myai-create-authorization",
  input: z.object({
    per_call_cap_quon: cap,
    daily_cap_quon: cap,
    monthly_cap_quon: cap,
    scope_assets: z.tuple([z.literal("QUON")]),
    scope_actions: names,
    scope_apps: names,
    risk_level: z.enum(["conservative", "neutral", "aggressive"]),
    circuit_stop_loss_pct: z.int().min(0).max(50),
    auto_halt: z.boolean(),
    allowed_levels: z.array(z.enum(["L1", "L2", "L3", "L4", "L5"])).max(5),
    replaces: z.guid().nullable().optional(),
  }),
  rateLimit: { calls: 30, seconds: 600 },
  refusalForm: okFalse,
  async handle({ input, user, sql }) {
    const [{ reply }] = await sql<Answer>`
      select private.create_authorization(${user.id}, ${sql.json(input)}) as reply`;
    return reply;
  },
});
