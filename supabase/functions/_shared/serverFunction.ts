import type { User } from "@supabase/supabase-js";
import type { z } from "zod";
import { identify, networkAddress } from "./caller.ts";
import { type BackendClient, createStatelessClient } from "./clients.ts";
import type { Ports } from "./ports/ports.ts";
import { Refusal } from "./Refusal.ts";
import { enforceRateLimit, type RateLimit } from "./rateLimit.ts";
import { type InputFormat, readInput } from "./readInput.ts";
import type { Runtime } from "./runtime.ts";

/** What a handler works with, apart from its input and its user. */
export type Context = Pick<Runtime, "sql" | "admin" | "settings" | "url" | "appUrl"> & {
  request: Request;
  /** The caller's network address. */
  address: string;
  /** An outside service. Refuses the call when it is not configured. */
  port<Name extends keyof Ports>(name: Name): Ports[Name];
  /** A client under the caller's own row rules. */
  asCaller(): BackendClient;
  /** Work that goes on after the reply. A failure is logged. */
  afterReply(work: Promise<unknown>): void;
};

type Definition<Input, Caller> = {
  name: string;
  /** How the input arrives: a JSON body unless said otherwise. "query" makes it a GET. */
  format?: InputFormat;
  input: z.ZodType<Input>;
  /** Counted per user, and per network address for visitors. */
  rateLimit?: RateLimit;
  /** Gives a response (a stream, a file), or a value that is sent as JSON. */
  handle(call: Context & { input: Input; user: Caller }): Promise<object>;
};

export type ServerFunction = {
  name: string;
  format: InputFormat;
  input: z.ZodType;
  needsUser: boolean;
  serve(request: Request, runtime: Runtime): Promise<Response>;
};

/** A server function for signed-in users. */
export function userFunction<Input>(definition: Definition<Input, User>): ServerFunction {
  const serve = serveWith(definition, (user) => {
    if (!user) throw new Refusal("UNAUTHORIZED", "Please sign in first.");
    return user;
  });
  return { format: "json", ...definition, needsUser: true, serve };
}

/** A server function that visitors may call too; their `user` is null. */
export function publicFunction<Input>(definition: Definition<Input, User | null>): ServerFunction {
  const serve = serveWith(definition, (user) => user);
  return { format: "json", ...definition, needsUser: false, serve };
}

function serveWith<Input, Caller extends User | null>(
  { name, format = "json", input: schema, rateLimit, handle }: Definition<Input, Caller>,
  admit: (user: User | null) => Caller,
): ServerFunction["serve"] {
  return async (request, runtime) => {
    try {
      const user = admit(await identify(request, runtime));
      const input = await readInput(request, format, schema);
      const context = contextOf(name, request, runtime);
      if (rateLimit) await enforceRateLimit(runtime.sql, `${name}:${user?.id ?? context.address}`, rateLimit);

      const reply = await handle({ ...context, input, user });
      return reply instanceof Response ? reply : Response.json(reply);
    } catch (error) {
      if (error instanceof Refusal) return error.toResponse();
      console.error(`[${name}]`, error);
      return new Refusal("INTERNAL_ERROR", "Something went wrong on our side.").toResponse();
    }
  };
}

function contextOf(name: string, request: Request, runtime: Runtime): Context {
  const { sql, admin, settings, url, appUrl, anonKey } = runtime;
  return {
    sql,
    admin,
    settings,
    url,
    appUrl,
    request,
    address: networkAddress(request),
    port(portName) {
      const port = runtime.ports[portName];
      if (!port) throw new Refusal("NOT_CONFIGURED", `The ${portName} service is not configured.`);
      return port;
    },
    asCaller: () =>
      createStatelessClient(url, anonKey, {
        Authorization: request.headers.get("authorization") ?? `Bearer ${anonKey}`,
      }),
    afterReply: (work) => runtime.keepAlive(work.catch((error) => console.error(`[${name}]`, error))),
  };
}
