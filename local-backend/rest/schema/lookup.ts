import { RestError } from "../errors.ts";
import type { Catalogue, ForeignKey, Relation } from "./catalogue.ts";

export function findRelation(catalogue: Catalogue, name: string) {
  const relation = catalogue.relations.get(name);
  if (relation) return relation;
  throw new RestError(404, "PGRST205", `Could not find the table 'public.${name}' in the schema cache`);
}

export function findColumn(relation: Relation, name: string) {
  const column = relation.columns.find((candidate) => candidate.name === name);
  if (column) return column;
  const message = `Could not find the '${name}' column of '${relation.name}' in the schema cache`;
  throw new RestError(400, "PGRST204", message);
}

/** The one overload that takes all of `given` and needs nothing else. */
export function findProcedure(catalogue: Catalogue, name: string, given: string[]) {
  const [procedure, rival] = (catalogue.procedures.get(name) ?? []).filter(
    ({ parameters }) =>
      given.every((key) => parameters.some((parameter) => parameter.name === key)) &&
      parameters.every((parameter) => parameter.optional || given.includes(parameter.name)),
  );
  const signature = `public.${name}(${given.toSorted().join(", ")})`;
  if (rival)
    throw new RestError(300, "PGRST203", `Could not choose the best candidate function for ${signature}`);
  if (procedure) return procedure;
  throw new RestError(404, "PGRST202", `Could not find the function ${signature} in the schema cache`);
}

/** A foreign key as it is followed from one of its two ends. */
type Link = { key: string; target: string; many: boolean; pairs: { near: string; far: string }[] };

const forwards = ({ name, to, pairs }: ForeignKey): Link => ({
  key: name,
  target: to,
  many: false,
  pairs: pairs.map((pair) => ({ near: pair.from, far: pair.to })),
});

const backwards = ({ name, from, pairs, unique }: ForeignKey): Link => ({
  key: name,
  target: from,
  many: !unique,
  pairs: pairs.map((pair) => ({ near: pair.to, far: pair.from })),
});

const isKnownAs = (key: ForeignKey, name: string) =>
  (key.name === name && key.from !== key.to) || (key.pairs.length === 1 && key.pairs[0]?.from === name);

/**
 * An embed names the other table, or a foreign key (or its column) that leads there. Where a table points
 * at itself, its name means the rows that point here, and the column the row that is pointed at; the name of
 * the constraint says no direction, and finds nothing.
 */
export function findLink(catalogue: Catalogue, origin: string, name: string, hint: string | undefined) {
  const keys = catalogue.foreignKeys.filter((key) => hint === undefined || isKnownAs(key, hint));
  const links = [
    ...keys
      .filter((key) => key.from === origin && (isKnownAs(key, name) || (key.to === name && name !== origin)))
      .map(forwards),
    ...keys
      .filter((key) => key.to === origin && (key.from === name || (key.name === name && key.from !== origin)))
      .map(backwards),
  ];
  const [link, rival] = links;
  const between = `'${origin}' and '${name}'`;
  if (rival) {
    const message = `Could not embed because more than one relationship was found for ${between}`;
    const choices = links.map(({ key }) => `'${name}!${key}'`).join(", ");
    throw new RestError(300, "PGRST201", message, { hint: `Try one of ${choices}` });
  }
  if (link) return link;
  throw new RestError(
    400,
    "PGRST200",
    `Could not find a relationship between ${between} in the schema cache`,
  );
}
