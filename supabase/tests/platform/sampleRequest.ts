/*
 * Turns a server function's input schema into a request with a small plausible input. The zod
 * schema becomes JSON Schema, a recursive walk picks one value for it, and that value is written
 * out as JSON text, form fields or a query string, whichever the function's declared format takes.
 */
import { randomUUID } from "node:crypto";
import { z } from "zod";
import type { ServerFunction } from "../../functions/_shared/serverFunction.ts";

type Schema = z.core.JSONSchema._JSONSchema;

const TEXT_OF_FORMAT: Record<string, () => string | File> = {
  uuid: randomUUID,
  email: () => `${randomUUID()}@example.com`,
  uri: () => "http://localhost/sample",
  "date-time": () => new Date().toISOString(),
  binary: () => new File(["sample"], "sample"),
};

/** The least value that fits. A pattern or a refinement may still refuse it. */
function sampleOf(schema: Schema | undefined): unknown {
  if (typeof schema !== "object") return null;
  // The first branch stands for the whole union, so a string-or-null field gets a string when the
  // string is listed first.
  const [choice] = schema.anyOf ?? schema.oneOf ?? [];
  if (choice) return sampleOf(choice);
  if (schema.const !== undefined || schema.enum) return schema.const ?? schema.enum?.[0];
  switch (schema.type) {
    case "object":
      // Optional keys are left out, which keeps the sample small.
      return Object.fromEntries(
        (schema.required ?? []).map((key) => [key, sampleOf(schema.properties?.[key])]),
      );
    case "array":
      return Array.from({ length: schema.minItems ?? 0 }, () => sampleOf([schema.items].flat()[0]));
    case "string":
      // A format that the table lacks falls back to repeated digits: a `minLength` of 3 gives
      // "111".
      return TEXT_OF_FORMAT[schema.format ?? ""]?.() ?? "1".repeat(schema.minLength ?? 1);
    case "integer":
    case "number":
      return Math.max(schema.minimum ?? 1, 1);
    default:
      return schema.type === "boolean" ? false : null;
  }
}

/** A request made from the function's own schema, which gets most functions as far as their handler. */
export function sampleRequest({ name, format, input }: ServerFunction) {
  // `io: "input"` describes what a caller sends, so a field with a default is not required.
  // `unrepresentable: "any"` yields an empty schema instead of throwing, and that samples as null.
  const sample = sampleOf(z.toJSONSchema(input, { io: "input", unrepresentable: "any" }));
  if (format === "json" || format === "text") return { path: name, body: JSON.stringify(sample) };

  const form = new FormData();
  const query = new URLSearchParams();
  for (const [key, value] of Object.entries(sample ?? {})) {
    form.set(key, value);
    query.set(key, value);
  }
  return format === "form" ? { path: name, body: form } : { path: `${name}?${query}` };
}
