/*
 * Turns a REST request into the one SQL text that answers it, together with the HTTP status and
 * whether it may run read-only. For tables and views the method chooses between a read, an insert,
 * an update and a delete. For procedures the arguments are settled first, because their names help
 * to choose the overload. Nothing is executed here, and a method that does not fit throws a
 * `RestError`.
 */
import { RestError } from "./errors.ts";
import { parseObject, parseRows } from "./request/body.ts";
import type { Preferences } from "./request/preferences.ts";
import { parseNames, parseQuery } from "./request/query.ts";
import { findProcedure, findRelation } from "./schema/lookup.ts";
import { answerSql, capped, type Form } from "./sql/answer.ts";
import type { Builder } from "./sql/builder.ts";
import { type Arguments, callSql } from "./sql/call.ts";
import { deleteSql, insertSql, updateSql } from "./sql/write.ts";

export type RestRequest = {
  method: string;
  /** The table, view or procedure. */
  name: string;
  parameters: URLSearchParams;
  preferences: Preferences;
  body: string;
};

/** The one statement that serves a request, and how to answer with its result. */
export type Plan = { text: string; readOnly: boolean; status: 200 | 201 | 204; offset?: number };

const isRead = (method: string) => method === "GET" || method === "HEAD";

/**
 * The count survives without a body, so a HEAD request can still report how many rows match.
 */
function formOf({ single, count }: Preferences, hasBody: boolean): Form {
  if (!hasBody) return { shape: "none", count };
  return { shape: single ? "single" : "list", count };
}

const wrongMethod = (method: string) => new RestError(405, "PGRST117", `Unsupported HTTP method: ${method}`);

export function planTableRequest(builder: Builder, request: RestRequest): Plan {
  const { method, parameters, preferences } = request;
  const target = builder.source(findRelation(builder.catalogue, request.name));
  // On a POST these two hold column lists; without the exception `parseQuery` would take them for
  // filters.
  const query = parseQuery(parameters, method === "POST" ? ["columns", "on_conflict"] : []);

  if (isRead(method)) {
    const text = answerSql(builder, target, capped(query), formOf(preferences, method === "GET"));
    return { text, readOnly: true, status: 200, offset: query.offset };
  }

  const { returnRows } = preferences;
  const form = formOf(preferences, returnRows);
  // Only the selection is emptied. The filters stay, since they decide which rows a PATCH or
  // DELETE touches.
  const write = { builder, target, form, query: returnRows ? query : { ...query, select: [] } };
  const status = returnRows ? 200 : 204;
  switch (method) {
    case "POST": {
      const rows = parseRows(request.body, parseNames(parameters.get("columns")));
      const text = insertSql(write, rows, preferences, parseNames(parameters.get("on_conflict")));
      return { text, readOnly: false, status: 201 };
    }
    case "PATCH":
      return { text: updateSql(write, parseObject(request.body)), readOnly: false, status };
    case "DELETE":
      return { text: deleteSql(write), readOnly: false, status };
    default:
      throw wrongMethod(method);
  }
}

function argumentsOf({ catalogue }: Builder, { method, name, parameters, body }: RestRequest): Arguments {
  if (method === "POST") return parseObject(body || "{}");
  if (!isRead(method)) throw wrongMethod(method);
  // In an address, arguments stand among the filters.
  const known = catalogue.procedures.get(name)?.flatMap((overload) => overload.parameters) ?? [];
  // With a parameter named `id`, `?id=3&title=eq.Tea` gives the keys `["id"]`, and `title` is left
  // for `parseQuery` to read as a filter.
  const keys = [...parameters.keys()].filter((key) => known.some((parameter) => parameter.name === key));
  return { texts: parameters, keys };
}

/**
 * GET and HEAD are planned read-only even for a volatile procedure, a POST only when the procedure
 * is not volatile.
 */
export function planProcedureCall(builder: Builder, request: RestRequest): Plan {
  const { method, preferences } = request;
  const given = argumentsOf(builder, request);
  const procedure = findProcedure(builder.catalogue, request.name, given.keys);
  // After a POST the arguments stand in the body, so no parameter of the address is excepted here.
  const query = parseQuery(request.parameters, "texts" in given ? given.keys : []);

  const single = preferences.single || !procedure.returnsSet;
  const form = formOf({ ...preferences, single }, method !== "HEAD" && !procedure.returnsVoid);
  return {
    text: callSql(builder, procedure, given, capped(query), form),
    readOnly: isRead(method) || !procedure.volatile,
    status: procedure.returnsVoid ? 204 : 200,
    offset: query.offset,
  };
}
