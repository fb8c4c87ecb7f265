/*
 * Serves HTTP requests on relations and functions: it identifies the caller, plans one SQL
 * statement against the current catalogue, executes it with the caller's claims and turns the
 * resulting row into a response. Both routes share this path and differ only in the planner they
 * pass in. What fails between reading the request and answering becomes a REST error response.
 */
import { Hono } from "hono";
import type { HostContext, Service } from "../context.ts";
import { RestError, toRestError } from "./errors.ts";
import { execute } from "./execute.ts";
import { type Plan, planProcedureCall, planTableRequest } from "./plan.ts";
import { parsePreferences } from "./request/preferences.ts";
import { watchCatalogue } from "./schema/watchCatalogue.ts";
import type { Answer } from "./sql/answer.ts";
import { Builder } from "./sql/builder.ts";

function respond({ status, offset = 0 }: Plan, { json, size, total }: Answer) {
  if (total !== null && offset > total) {
    throw new RestError(416, "PGRST103", "Requested range not satisfiable", {
      details: `An offset of ${offset} was requested, but there are only ${total} rows.`,
    });
  }
  // The range includes both ends: offset 10 with 5 rows gives `10-14`.
  const range = size > 0 ? `${offset}-${offset + size - 1}` : "*";
  // Without a count nobody knows whether rows are left out, so the status stays as planned.
  const partial = status === 200 && total !== null && size < total;
  return new Response(json, {
    status: partial ? 206 : status,
    headers: {
      "content-type": "application/json; charset=utf-8",
      "content-range": `${range}/${total ?? "*"}`,
    },
  });
}

/** Tables, views and procedures of the schema `public`. Each request is one statement, run as its caller. */
export async function startRest({ sql, tokens }: HostContext): Promise<Service> {
  const schema = await watchCatalogue(sql);

  async function serve(request: Request, name: string, makePlan: typeof planTableRequest) {
    const claims = await tokens.callerOf(request);
    if (!claims)
      return new RestError(401, "PGRST301", "The token is missing, invalid or expired").toResponse();
    try {
      const { method } = request;
      const parameters = new URL(request.url).searchParams;
      const preferences = parsePreferences(request.headers);
      const body = method === "POST" || method === "PATCH" ? await request.text() : "";

      // Waits for a reload that is under way. All three values come from the same reading.
      const { catalogue, guard, version } = await schema.current();
      const builder = new Builder(catalogue);
      // Planning also fills `builder.values`, so it has to finish before the statement is
      // executed.
      const plan = makePlan(builder, { method, name, parameters, preferences, body });
      // Of the headers, which PostgREST hands on to the database, ours asks only for the network address.
      const headers = { "x-forwarded-for": request.headers.get("x-forwarded-for") ?? undefined };
      const { single } = preferences;
      const statement = { plan, values: builder.values, single, guard, schemaVersion: version, headers };
      return respond(plan, await execute(sql, claims, statement));
    } catch (error) {
      return toRestError(error, claims.role !== "anon").toResponse();
    }
  }

  const routes = new Hono()
    .all("/rpc/:name", ({ req }) => serve(req.raw, req.param("name"), planProcedureCall))
    .all("/:name", ({ req }) => serve(req.raw, req.param("name"), planTableRequest));

  return { routes, stop: schema.stop };
}
