/*
 * Sets up Alice's assistant in three steps: a signed contract, an authorization with the limits in
 * GRANT, and 60 in its wallet.
 */
import { digest } from "../functions/_shared/digest.ts";
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

/**
 * The caps nest: two calls at the full 20 fit into a day's 50, a third does not.
 */
const GRANT = {
  per_call_cap_quon: 20,
  daily_cap_quon: 50,
  monthly_cap_quon: 200,
  scope_assets: ["QUON"],
  scope_actions: [],
  scope_apps: ["*"],
  risk_level: "neutral",
  circuit_stop_loss_pct: 5,
  auto_halt: true,
  allowed_levels: ["L1", "L2", "L3", "L4", "L5"],
};

/** Alice's My AI may spend. The others have yet to sign, authorize and top up. */
export async function seedAssistant({ sql }: SeedContext) {
  const { id } = demoUsers.alice;
  await sql`select private.sign_contract(${id}, 'v1.1', ${await digest("demo contract")})`;
  await sql`select private.create_authorization(${id}, ${sql.json(GRANT)})`;
  await sql`select private.top_up_ai_wallet('demo:ai-wallet', ${id}, 60, null)`;
}
