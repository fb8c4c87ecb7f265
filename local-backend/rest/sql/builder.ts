import { malformed, RestError } from "../errors.ts";
import { type Field, isArrayIndex } from "../request/field.ts";
import type { Catalogue, Relation } from "../schema/catalogue.ts";

export const quote = (name: string) => `"${name.replaceAll('"', '""')}"`;

export const inPublic = (name: string) => `public.${quote(name)}`;

/** Rows as one level of a statement sees them. */
export type Source = {
  relation: Relation;
  /** What follows `from`. */
  from: string;
  /** The expression for a column or a computed column; an unknown name is refused. */
  column(name: string): string;
};

/** Hands out the parameters and table aliases of one statement. */
export class Builder {
  readonly catalogue: Catalogue;
  readonly values: string[] = [];
  #aliases = 0;

  constructor(catalogue: Catalogue) {
    this.catalogue = catalogue;
  }

  parameter(value: string | number) {
    const text = String(value);
    if (text.includes("\0")) throw malformed("A value cannot hold the null character");
    return `$${this.values.push(text)}`;
  }

  source(relation: Relation, table = inPublic(relation.name)): Source {
    const alias = `_${this.#aliases++}`;
    return {
      relation,
      from: `${table} as ${alias}`,
      column(name) {
        if (relation.columns.some((column) => column.name === name)) return `${alias}.${quote(name)}`;
        if (relation.computed.includes(name)) return `${inPublic(name)}(${alias})`;
        throw new RestError(400, "42703", `column ${relation.name}.${name} does not exist`);
      },
    };
  }

  field(source: Source, { name, path }: Field) {
    const steps = path.map(
      ({ arrow, key }) => ` ${arrow} ${this.parameter(key)}::${isArrayIndex(key) ? "int" : "text"}`,
    );
    return `(${source.column(name)}${steps.join("")})`;
  }
}
