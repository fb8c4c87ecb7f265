import type { Body } from "../request/body.ts";
import type { Query } from "../request/query.ts";
import type { Procedure, Relation } from "../schema/catalogue.ts";
import { answerSql, type Form } from "./answer.ts";
import { type Builder, inPublic, quote } from "./builder.ts";
import { sentSql } from "./write.ts";

/** Arguments come as one JSON object, or in a GET as the texts of the address. */
export type Arguments = Body | { texts: URLSearchParams; keys: string[] };

function invocation(builder: Builder, procedure: Procedure, given: Arguments) {
  const parameters = procedure.parameters.filter(({ name }) => given.keys.includes(name));
  const list = parameters.map(({ name, type }) => {
    const value =
      "json" in given ? `_sent.${quote(name)}` : `${builder.parameter(given.texts.get(name) ?? "")}::${type}`;
    return `${quote(name)} => ${value}`;
  });
  return {
    call: `${inPublic(procedure.name)}(${list.join(", ")})`,
    sent:
      "json" in given && parameters.length > 0
        ? sentSql(builder.parameter(given.json), parameters)
        : "(select) as _sent",
  };
}

export function callSql(builder: Builder, procedure: Procedure, given: Arguments, query: Query, form: Form) {
  const { call, sent } = invocation(builder, procedure, given);
  const { name, columns, rowType } = procedure;
  const plain = columns.length === 0;

  // Rows of a table's type keep that table's embeds and computed columns.
  const relation: Relation = builder.catalogue.relations.get(rowType ?? "") ?? {
    name,
    columns: plain ? [{ name, type: "", default: null }] : columns,
    primaryKey: [],
    computed: [],
  };
  const result = plain ? `${call} as ${quote(name)} from ${sent}` : `_row.* from ${sent}, ${call} as _row`;
  const source = builder.source(relation, "_result");
  const answer = answerSql(builder, source, query, form, plain ? `_page.${quote(name)}` : undefined);
  // Materialized, so that it runs exactly once, and also when the answer does not use its value.
  return `with _result as materialized (select ${result}) ${answer}`;
}
