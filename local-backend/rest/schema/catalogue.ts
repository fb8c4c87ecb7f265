/*
 * Reads from PostgreSQL's system catalogs what the schema `public` holds, and keeps it in memory
 * as relations by name, foreign keys in one list and functions as overloads by name. The three
 * queries go out as one batch and give rows that already have the shape of the types, with nested
 * lists built as JSON in the database. Types and defaults stay SQL text, which the statement
 * builders insert as it stands.
 */
import type { Sql } from "postgres";

/**
 * `default` is an SQL expression and not a value, and null where the column has none.
 */
export type Column = { name: string; type: string; default: string | null };

/** A table, a view, or the shape of the rows that a procedure returns. */
export type Relation = {
  name: string;
  columns: Column[];
  primaryKey: string[];
  /** Functions of the whole row, which are read like columns. */
  computed: string[];
};

export type ForeignKey = {
  name: string;
  from: string;
  to: string;
  /**
   * If false, following the key from its target gives a list; if true, a single row.
   */
  pairs: { from: string; to: string }[];
  /** Whether at most one row can point at each target. */
  unique: boolean;
};

export type Procedure = {
  name: string;
  parameters: { name: string; type: string; optional: boolean }[];
  returnsSet: boolean;
  returnsVoid: boolean;
  volatile: boolean;
  /** The relation whose row type it returns, if any. */
  rowType: string | null;
  /** Empty where it returns plain values. */
  columns: Column[];
};

/** What is known of the schema `public`. Every name in a statement is looked up here first. */
export type Catalogue = {
  relations: Map<string, Relation>;
  foreignKeys: ForeignKey[];
  procedures: Map<string, Procedure[]>;
};

/**
 * `relationId` goes into the query unescaped, because it is an expression of the surrounding query
 * such as `c.oid`; pass constant text only. Identity columns have no entry in `pg_attrdef`, so
 * their default is written as a `nextval` on their sequence. Dropped columns stay in
 * `pg_attribute` and system columns have negative numbers, hence the two filters.
 */
const columnsOf = (sql: Sql, relationId: string) => sql`(
  select coalesce(json_agg(json_build_object(
    'name', a.attname,
    'type', format_type(a.atttypid, a.atttypmod),
    'default', case
      when a.attidentity = '' then pg_get_expr(d.adbin, d.adrelid)
      else format('nextval(%L)', pg_get_serial_sequence(a.attrelid::regclass::text, a.attname))
    end
  ) order by a.attnum), '[]')
  from pg_attribute a
  left join pg_attrdef d on d.adrelid = a.attrelid and d.adnum = a.attnum
  where a.attrelid = ${sql.unsafe(relationId)} and a.attnum > 0 and not a.attisdropped
)`;

/**
 * A function counts as computed if its one argument has the relation's row type and it returns no
 * set. Functions of one plain argument are grouped too, but their type matches no `reltype`.
 * Tables, partitioned tables, views and materialized views are read.
 */
const readRelations = (sql: Sql) => sql<Relation[]>`
  select
    c.relname as name,
    ${columnsOf(sql, "c.oid")} as columns,
    to_json(array(
      select a.attname
      from pg_constraint k
      join pg_attribute a on a.attrelid = k.conrelid and a.attnum = any (k.conkey)
      where k.conrelid = c.oid and k.contype = 'p'
    )) as "primaryKey",
    coalesce(computed.names, '[]') as computed
  from pg_class c
  left join (
    select proargtypes[0] as row_type, json_agg(proname) as names
    from pg_proc
    where pronamespace = 'public'::regnamespace and pronargs = 1 and not proretset
    group by 1
  ) computed on computed.row_type = c.reltype
  where c.relnamespace = 'public'::regnamespace and c.relkind in ('r', 'p', 'v', 'm')`;

/**
 * Unnesting both arrays together pairs columns by position: a key (a, b) to (x, y) gives a with x
 * and b with y. Containment in both directions compares column sets regardless of order, so a
 * unique constraint on (b, a) also makes the key on (a, b) unique.
 */
const readForeignKeys = (sql: Sql) => sql<ForeignKey[]>`
  select
    k.conname as name,
    source.relname as "from",
    target.relname as "to",
    (
      select json_agg(json_build_object('from', f.attname, 'to', t.attname))
      from unnest(k.conkey, k.confkey) as pair (source_column, target_column)
      join pg_attribute f on f.attrelid = k.conrelid and f.attnum = pair.source_column
      join pg_attribute t on t.attrelid = k.confrelid and t.attnum = pair.target_column
    ) as pairs,
    exists (
      select from pg_constraint u
      where u.conrelid = k.conrelid and u.contype in ('p', 'u') and u.conkey <@ k.conkey and u.conkey @> k.conkey
    ) as "unique"
  from pg_constraint k
  join pg_class source on source.oid = k.conrelid
  join pg_class target on target.oid = k.confrelid
  where k.contype = 'f'
    and source.relnamespace = 'public'::regnamespace
    and target.relnamespace = 'public'::regnamespace`;

/**
 * Only trailing inputs can have defaults, so position decides what is optional: with three inputs
 * and one default, the third gives 3 > 2 and the second 2 > 2. `proallargtypes` and `proargmodes`
 * are null when all arguments are plain inputs, hence the fallbacks. A composite result takes its
 * columns from its type, other results from their output arguments.
 */
const readProcedures = (sql: Sql) => sql<Procedure[]>`
  select
    p.proname as name,
    coalesce(signature.inputs, '[]') as parameters,
    p.proretset as "returnsSet",
    p.prorettype = 'void'::regtype as "returnsVoid",
    p.provolatile = 'v' as volatile,
    c.relname as "rowType",
    case when t.typrelid = 0 then coalesce(signature.outputs, '[]') else ${columnsOf(sql, "t.typrelid")} end as columns
  from pg_proc p
  join pg_type t on t.oid = p.prorettype
  left join pg_class c on c.oid = t.typrelid and c.relnamespace = p.pronamespace
  cross join lateral (
    select
      json_agg(
        json_build_object('name', name, 'type', type, 'optional', inputs_so_far > p.pronargs - p.pronargdefaults)
        order by place
      ) filter (where mode in ('i', 'b')) as inputs,
      json_agg(json_build_object('name', name, 'type', type, 'default', null) order by place)
        filter (where mode in ('o', 'b', 't')) as outputs
    from (
      select
        coalesce(name, '') as name,
        format_type(type, -1) as type,
        coalesce(mode, 'i') as mode,
        place,
        count(*) filter (where coalesce(mode, 'i') in ('i', 'b')) over (order by place) as inputs_so_far
      from unnest(coalesce(p.proallargtypes, p.proargtypes::oid[]), p.proargnames, p.proargmodes)
        with ordinality as argument (type, name, mode, place)
    ) arguments
  ) signature
  where p.pronamespace = 'public'::regnamespace
    and p.prokind = 'f'
    and p.provariadic = 0
    and t.typname not in ('trigger', 'event_trigger')`;

export async function readCatalogue(sql: Sql): Promise<Catalogue> {
  const [relations, foreignKeys, procedures] = await sql.batch([
    readRelations(sql),
    readForeignKeys(sql),
    readProcedures(sql),
  ]);
  // Relation names are unique within a schema, so the map loses none; function names are not, so
  // overloads are grouped.
  return {
    relations: new Map(relations.map((relation) => [relation.name, relation])),
    foreignKeys,
    procedures: Map.groupBy(procedures, (procedure) => procedure.name),
  };
}
