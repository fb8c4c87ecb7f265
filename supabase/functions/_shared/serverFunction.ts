import type { User } from "@supabase/supabase-js";
import { z } from "zod";
import { addressOf, identify } from "./caller.ts";
import { type BackendClient, createStatelessClient } from "./clients.ts";
import { digest } from "./digest.ts";
import { meteredPort, type Payer } from "./ports/meteredPort.ts";
import type { Ports } from "./ports/ports.ts";
import { Refusal, type RefusalForm, refusalOf } from "./Refusal.ts";
import { enforceCallerLimit, type RateLimit } from "./rateLimit.ts";
import { type InputFormat, readInput } from "./readInput.ts";
import type { Runtime } from "./runtime.ts";
import { whileSeen } from "./whileSeen.ts";

/** What a handler works with, apart from its input and its user. */
export type Context = Pick<Runtime, "sql" | "admin" | "settings" | "url" | "appUrl"> & {
  request: Request;
  /** The caller's network address. Only `rateLimit.ts` and SQL's `private.network_limits` count by it. */
  address: string | null;
  /** An outside service, on the caller's daily budget. Refuses the call when it is not configured. */
  port<Name extends keyof Ports>(name: Name): Ports[Name];
  /** The same on this function's own budget, for what the platform does unasked, such as a security notice. */
  platformPort<Name extends keyof Ports>(name: Name): Ports[Name];
  /** This context on the daily budget of whoever the work is for, if that is not the caller. */
  paidBy(payer: Payer): Context;
  /** `admin` for a call that the sign-in service is to count as one of the caller's network. */
  adminForCaller(): BackendClient;
  /** A client under the caller's own row rules. */
  asCaller(): BackendClient;
  /** Work that goes on after the reply. A failure is logged. */
  afterReply(work: Promise<unknown>): void;
};

type Definition<Name extends string, Schema extends z.ZodType, Reply extends object, Caller> = {
  name: Name;
  /** How the input arrives: a JSON body unless said otherwise. "query" makes it a GET. */
  format?: InputFormat;
  input: Schema;
  rateLimit?: RateLimit;
  /**
   * The reply to a refusal by the handler or its SQL; without it, `{ error: { code, message } }` with an
   * error status. A call that never reaches the handler is always answered in that way.
   */
  refusalForm?: RefusalForm;
  /**
   * Why someone may call this whose account is held after a reset by quiz, and who may not be its owner. Without a
   * reason they are refused.
   */
  whileHeld?: string;
  /** Gives a response (a stream, a file), or a value that is sent as JSON. */
  handle(call: Context & { input: z.output<Schema>; user: Caller }): Promise<Reply>;
};

export type ServerFunction<Name extends string = string, Input = unknown, Reply = unknown> = {
  name: Name;
  format: InputFormat;
  input: z.ZodType;
  needsUser: boolean;
  whileHeld?: string;
  serve(request: Request, runtime: Runtime): Promise<Response>;
  /** Never set: what the compiler knows of a call, for the client's `callApi`. */
  types?: { input: Input; reply: Reply };
};

/** A server function for signed-in users. */
export function userFunction<Name extends string, Schema extends z.ZodType, Reply extends object>(
  definition: Definition<Name, Schema, Reply, User>,
): ServerFunction<Name, z.input<Schema>, Reply> {
  const serve = serveWith(definition, (user) => {
    if (!user) throw new Refusal("UNAUTHORIZED", "Please sign in first.");
    return user;
  });
  return { format: "json", ...definition, needsUser: true, serve };
}

/** A server function that visitors may call too; their `user` is null. */
export function publicFunction<Name extends string, Schema extends z.ZodType, Reply extends object>(
  definition: Definition<Name, Schema, Reply, User | null>,
): ServerFunction<Name, z.input<Schema>, Reply> {
  const serve = serveWith(definition, (user) => user);
  return { format: "json", ...definition, needsUser: false, serve };
}

/**
 * Scheduled work that needs a port: the row of `private.jobs` with this name says when. It must be safe to
 * repeat, and only the scheduler can call it.
 */
export function jobFunction<Name extends string>(job: {
  name: Name;
  run(context: Context): Promise<void>;
}): ServerFunction<Name, never> {
  const { name, run } = job;
  const serve: ServerFunction["serve"] = (request, runtime) =>
    answer(name, async () => {
      await requireScheduler(request, runtime);
      await whileSeen(
        () => runtime.sql`update private.jobs set seen_at = now() where name = ${name}`,
        () => run(contextOf(name, request, runtime, { purpose: name })),
      );
      await runtime.sql`select private.finish_server_job(${name})`;
      return { ok: true };
    });
  return { name, format: "json", input: z.object({}), needsUser: false, serve };
}

async function requireScheduler({ headers }: Request, { settings: { JOB_SECRET } }: Runtime) {
  // Digests are compared, so that the time it takes tells nothing about the secret.
  const given = await digest(headers.get("authorization") ?? "");
  if (!JOB_SECRET || given !== (await digest(`Bearer ${JOB_SECRET}`))) {
    throw new Refusal("UNAUTHORIZED", "Only the scheduler runs a job.");
  }
}

function serveWith<Schema extends z.ZodType, Caller extends User | null>(
  {
    name,
    format = "json",
    input: schema,
    rateLimit,
    refusalForm,
    whileHeld,
    handle,
  }: Definition<string, Schema, object, Caller>,
  admit: (user: User | null) => Caller,
): ServerFunction["serve"] {
  return (request, runtime) =>
    answer(name, async () => {
      const user = admit(await identify(request, runtime));
      if (user && !whileHeld) await runtime.sql`select private.refuse_if_held(${user.id})`;
      const input = await readInput(request, format, schema);
      const caller = { userId: user?.id, address: addressOf(request, runtime.settings) };
      const context = contextOf(name, request, runtime, caller);
      if (rateLimit) await enforceCallerLimit(runtime.sql, name, caller, rateLimit);

      return answer(name, () => handle({ ...context, input, user }), refusalForm);
    });
}

/** Whatever the work gives or throws, as a response. */
async function answer(
  name: string,
  work: () => Promise<object>,
  refusalForm: RefusalForm = (refusal) => refusal.toResponse(),
) {
  const toResponse = (reply: object) => (reply instanceof Response ? reply : Response.json(reply));
  try {
    return toResponse(await work());
  } catch (error) {
    const refusal = refusalOf(error);
    if (refusal) return toResponse(refusalForm(refusal));
    console.error(`[${name}]`, error);
    return new Refusal("INTERNAL_ERROR", "Something went wrong on our side.").toResponse();
  }
}

function contextOf(name: string, request: Request, runtime: Runtime, payer: Payer): Context {
  const { sql, admin, settings, url, appUrl, anonKey, serviceKey } = runtime;
  return {
    paidBy: (other) => contextOf(name, request, runtime, other),
    sql,
    admin,
    settings,
    url,
    appUrl,
    request,
    address: addressOf(request, settings),
    port: (portName) => meteredPort(runtime, portName, payer),
    platformPort: (portName) => meteredPort(runtime, portName, { purpose: name }),
    adminForCaller() {
      const address = addressOf(request, settings);
      return createStatelessClient(url, serviceKey, address ? { "Sb-Forwarded-For": address } : {});
    },
    asCaller: () =>
      createStatelessClient(url, anonKey, {
        Authorization: request.headers.get("authorization") ?? `Bearer ${anonKey}`,
      }),
    afterReply: (work) => runtime.keepAlive(work.catch((error) => console.error(`[${name}]`, error))),
  };
}
