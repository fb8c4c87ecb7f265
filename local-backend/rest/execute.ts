import type { Sql, TransactionSql } from "postgres";
import { becomeCaller } from "../database/asCaller.ts";
import type { Claims } from "../tokens.ts";
import { RestError } from "./errors.ts";
import type { Plan } from "./plan.ts";
import type { Answer } from "./sql/answer.ts";

/** PostgreSQL's type `unknown`. The driver sends such a text untouched, and the server decides what it is. */
const unknownType = 705;

type Statement = {
  plan: Plan;
  values: string[];
  single: boolean;
  /** A function that may refuse the request. */
  guard: string | null;
  schemaVersion: number;
  headers: object;
};

/** A batch is one transaction and one round trip. */
async function send(sql: Sql | TransactionSql, claims: Claims, statement: Statement) {
  const { plan, values, guard, schemaVersion, headers } = statement;
  // Some rights and all parameter types are settled when a statement is prepared, so the comment keeps
  // the prepared statements of each role and each reading of the schema apart.
  const text = `/* ${claims.role} ${schemaVersion} */ ${plan.text}`;
  const parameters = values.map((value) => sql.typed(value, unknownType));
  const [, , [answer]] = await sql.batch([
    becomeCaller(sql, claims, { readOnly: plan.readOnly, headers }),
    sql.unsafe(guard ? `select ${guard}()` : "select", [], { prepare: true, simple: false }),
    sql.unsafe<[Answer]>(text, parameters, { prepare: true, simple: false }),
  ]);
  return answer;
}

function requireOneRow(answer: Answer) {
  if (answer.size === 1) return answer;
  throw new RestError(406, "PGRST116", "Cannot coerce the result to a single JSON object", {
    details: `The result contains ${answer.size} rows`,
  });
}

export async function execute(sql: Sql, claims: Claims, statement: Statement): Promise<Answer> {
  if (!statement.single) return send(sql, claims, statement);
  if (statement.plan.readOnly) return requireOneRow(await send(sql, claims, statement));
  // A write that was to touch one row and touched more is undone.
  return sql.begin(async (tx) => requireOneRow(await send(tx, claims, statement)));
}
