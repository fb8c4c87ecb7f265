import { digest } from "../digest.ts";
import { Refusal } from "../Refusal.ts";
import type { CallSource } from "../rateLimit.ts";
import type { Runtime } from "../runtime.ts";
import { BUDGETS, type Budget, type Cost, type DailyLimits } from "./budgets.ts";
import type { Ports } from "./ports.ts";
import { VendorRefusal } from "./VendorRefusal.ts";

export type PayingCaller = CallSource & {
  /** The meeting for whose listeners the call is made. */
  room?: string;
};

/**
 * Whose budgets a call uses. A purpose of the platform's own is counted apart from all callers, per
 * destination and overall, so that none of them can use up what it needs. With the address of whoever caused it, also per
 * network.
 */
export type Payer = PayingCaller | { purpose: string; address?: string | null };

/** Apart from the network, which the database finds out. */
const SCOPES = ["user", "room", "destination", "overall"] as const;

/** Under which name each scope counts the call; null where it does not. */
async function countedAs(
  payer: Payer,
  { to }: Cost,
  limits: DailyLimits,
): Promise<Record<(typeof SCOPES)[number], string | null>> {
  const destination = to ? await digest(to.toLowerCase()) : null;
  if ("purpose" in payer) {
    const { purpose } = payer;
    return {
      user: null,
      room: null,
      destination: destination && `${purpose}:${destination}`,
      overall: purpose,
    };
  }
  const room = (limits.room && payer.room) || null;
  return { user: room ? null : (payer.userId ?? null), room, destination, overall: "callers" };
}

/** The port, held to its daily budgets. Refuses when it is not configured. */
export function meteredPort<Name extends keyof Ports>(
  { ports, settings, sql }: Pick<Runtime, "ports" | "settings" | "sql">,
  name: Name,
  payer: Payer,
): Ports[Name] {
  const port = ports[name];
  if (!port) throw new Refusal("NOT_CONFIGURED", `The ${name} service is not configured.`);
  const budget: Budget<Ports[Name]> | "free" = BUDGETS[name];
  if (budget === "free") return port;

  const limitFor = (scope: keyof DailyLimits) => {
    const setting = settings[`BUDGET_${name.replace(/[A-Z]/g, "_$&")}_${scope}`.toUpperCase()];
    // "1,000" and "1.000" mean a thousand: a budget counts whole units.
    return setting ? Number(setting.replace(/[,.]/g, "")) : budget[scope];
  };
  const address = payer.address ?? null;
  let network = "address";
  if ("purpose" in payer) network += `:${payer.purpose}`;
  // A class leaves its neighbours as much as they had.
  else if (budget.room && payer.room) network = "rooms";

  const spend = async (cost: Cost) => {
    const names = await countedAs(payer, cost, budget);
    const named: Record<string, number> = {};
    for (const scope of SCOPES) {
      const limit = limitFor(scope);
      if (names[scope] && limit !== undefined) named[`budget:${name}:${scope}:${names[scope]}`] = limit;
    }
    const limits = sql`${sql.json(named)}::jsonb
      || private.network_limits(${`budget:${name}:${network}`}, ${address}, ${limitFor("address") ?? null})`;
    const units = cost.units ?? 1;
    const [{ within }] = await sql<[{ within: boolean }]>`
      select private.count_within(${limits}, '1 day', ${units}) as within`;
    if (!within)
      throw new Refusal("BUDGET_EXHAUSTED", "Today's limit is reached. Please try again tomorrow.");

    return async (failure: unknown): Promise<never> => {
      if (failure instanceof VendorRefusal) {
        await sql`select private.uncount(${limits}, ${units})`;
      }
      throw failure;
    };
  };

  return budget.meter(port, {
    spend,
    paid: (method, costOf) => async (request) => {
      const fail = await spend(costOf?.(request) ?? {});
      return method(request).catch(fail);
    },
  });
}
