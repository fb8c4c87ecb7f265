/*
 * Parses the parameters of an address into a tree of queries, one for the table and one for each
 * embed. `select` is read first and builds the tree, with `readSelection`, `readSelected` and
 * `readEmbed` calling each other for nested embeds. The remaining parameters are then added to it
 * as filters, orders or ranges, where a prefix such as `books.` leads to the embed they belong to.
 * Names are not checked against the schema here.
 */
import { malformed, RestError, unsupported } from "../errors.ts";
import { type Condition, parseCondition } from "./conditions.ts";
import { type Field, isArrayIndex, readField } from "./field.ts";
import { Scanner } from "./scanner.ts";

export type Embed = {
  kind: "embed";
  alias: string;
  name: string;
  hint?: string;
  inner: boolean;
  query: Query;
};

export type Selected =
  { kind: "all" } | { kind: "field"; alias: string; field: Field; cast?: string } | Embed;

export type Ordering = { embed?: string; field: Field; descending: boolean; nulls?: "first" | "last" };

/** What is asked of one table. Each embed holds a query of its own. */
export type Query = {
  select: Selected[];
  where: Condition[];
  order: Ordering[];
  limit?: number;
  offset?: number;
};

const queryOf = (select: Selected[]): Query => ({ select, where: [], order: [] });

function readEmbed(scanner: Scanner, name: string, alias: string, marks: string[]): Embed {
  // `inner` and `left` say how to join; any other mark is a hint at the foreign key.
  const hints = marks.filter((mark) => mark !== "inner" && mark !== "left");
  if (hints.length > 1) throw malformed(`The embed "${name}" has more than one hint`);
  let select: Selected[] = [];
  // Empty brackets select nothing, which differs from `*`.
  if (!scanner.take(")")) {
    select = readSelection(scanner);
    scanner.expect(")");
  }
  return {
    kind: "embed",
    alias,
    name,
    hint: hints[0],
    inner: marks.includes("inner"),
    query: queryOf(select),
  };
}

function readSelection(scanner: Scanner) {
  const select = scanner.list(readSelected);
  const aliases = select.flatMap((item) => (item.kind === "embed" ? [item.alias] : []));
  const repeated = aliases.find((alias, index) => aliases.indexOf(alias) !== index);
  if (!repeated) return select;
  throw new RestError(400, "42712", `table name "${repeated}" specified more than once`, {
    hint: "Give each embed an alias of its own",
  });
}

function readSelected(scanner: Scanner): Selected {
  if (scanner.take("*")) return { kind: "all" };
  if (scanner.take("...")) throw unsupported("spread embeds");
  // The lookahead leaves the double colon of a cast alone, so `price::text` has no alias.
  const alias = scanner.match(/([\p{L}\d_$]+):(?!:)/uy);
  // A hosted project has them switched off. A bare `count` is no such function, and is allowed.
  if (scanner.match(/(?:\w+\.(?:sum|avg|min|max|count)|count)\(\)/y)) {
    throw new RestError(400, "PGRST123", "Use of aggregate functions is not allowed");
  }
  const field = readField(scanner);

  // A name with a JSON path cannot be an embed, so marks and brackets are looked for only without
  // one.
  if (field.path.length === 0) {
    const marks: string[] = [];
    while (scanner.take("!")) marks.push(scanner.name());
    if (scanner.take("(")) return readEmbed(scanner, field.name, alias ?? field.name, marks);
    if (marks.length > 0) scanner.fail('"("');
  }
  // Array indexes make poor names: `facts->list->0` is called `list`, and `tags->0` falls back to
  // `tags`.
  const lastKey = field.path.findLast(({ key }) => !isArrayIndex(key))?.key;
  const cast = scanner.take("::") ? scanner.name() : undefined;
  return { kind: "field", alias: alias ?? lastKey ?? field.name, field, cast };
}

function readOrdering(scanner: Scanner): Ordering {
  // `author(name)` orders by a column of an embed.
  const embed = scanner.match(/(\w+)\(/y);
  const field = readField(scanner);
  if (embed) scanner.expect(")");
  const descending = !scanner.take(".asc") && scanner.take(".desc");
  if (scanner.take(".nullsfirst")) return { embed, field, descending, nulls: "first" };
  return { embed, field, descending, nulls: scanner.take(".nullslast") ? "last" : undefined };
}

function parseRowCount(key: string, value: string) {
  // Fifteen digits stay below 2^53, so the number is exact.
  if (!/^\d{1,15}$/.test(value)) throw malformed(`"${key}" must be a whole number, not "${value}"`);
  return Number(value);
}

export const embedsOf = (query: Query) => query.select.filter((item) => item.kind === "embed");

export function findEmbed(query: Query, name: string) {
  const embeds = embedsOf(query);
  // An alias wins over a table name, so an embed can be reached by its table only when no alias
  // matches.
  return embeds.find((embed) => embed.alias === name) ?? embeds.find((embed) => embed.name === name);
}

export function requireEmbed(query: Query, name: string) {
  const embed = findEmbed(query, name);
  if (!embed) throw new RestError(400, "PGRST108", `'${name}' is not an embedded resource in this request`);
  return embed;
}

function applyParameter(query: Query, key: string, value: string): void {
  // `books.order` splits into the embed `books` and the key `order`, and deeper prefixes are taken
  // off one by one. `not.or` and `not.and` are negated groups, so the lookahead keeps `not` from
  // being taken for an embed.
  const [, embed, rest] = /^(?!not\.(?:and|or)$)(\w+)\.(.+)$/.exec(key) ?? [];
  if (embed && rest) applyParameter(requireEmbed(query, embed).query, rest, value);
  else if (key === "order")
    query.order.push(...Scanner.parse(value, (scanner) => scanner.list(readOrdering)));
  else if (key === "limit" || key === "offset") query[key] = parseRowCount(key, value);
  else query.where.push(parseCondition(key, value));
}

/** Every parameter but `select` and those named in `except` must be a filter, an order or a range. */
export function parseQuery(parameters: URLSearchParams, except: string[] = []): Query {
  const select = parameters.get("select") || "*";
  // This must come before the loop, since a prefixed parameter needs its embed to exist, wherever
  // `select` stands in the address.
  const query = queryOf(Scanner.parse(select, readSelection));
  for (const [key, value] of parameters) {
    if (key !== "select" && !except.includes(key)) applyParameter(query, key, value);
  }
  return query;
}

/** The column lists of `columns` and `on_conflict`. */
export function parseNames(text: string | null) {
  // Undefined tells the caller that the parameter was not sent, as `parseRows` needs to know.
  if (text === null) return undefined;
  return Scanner.parse(text.replace(/\s*,\s*/g, ","), (scanner) => scanner.list(() => scanner.name()));
}
