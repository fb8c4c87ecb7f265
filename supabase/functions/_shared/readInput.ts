import { z } from "zod";
import { Refusal } from "./Refusal.ts";

const READERS = {
  async json(request: Request): Promise<unknown> {
    return JSON.parse((await request.text()) || "{}", (key, value) => {
      // PostgreSQL stores no NUL, and in JSON no half of an emoji, which a client's cut can leave behind.
      if (key.includes("\0") || !key.isWellFormed()) throw new SyntaxError("Not a field's name");
      if (typeof value !== "string") return value;
      if (value.includes("\0")) throw new SyntaxError("NUL in a text");
      return value.toWellFormed();
    });
  },
  form: async (request: Request) => Object.fromEntries(await request.formData()),
  query: async (request: Request) => Object.fromEntries(new URL(request.url).searchParams),
  /** The body as it came, for a notification whose signature covers its bytes. */
  text: (request: Request) => request.text(),
};

export type InputFormat = keyof typeof READERS;

export async function readInput<Schema extends z.ZodType>(
  request: Request,
  format: InputFormat,
  schema: Schema,
) {
  const method = format === "query" ? "GET" : "POST";
  if (request.method !== method) throw new Refusal("VALIDATION_ERROR", `Call this function with ${method}.`);

  const raw = await READERS[format](request).catch(() => {
    throw new Refusal("VALIDATION_ERROR", `The request's body is not valid ${format} data.`);
  });
  const parsed = schema.safeParse(raw);
  if (parsed.success) return parsed.data;

  const describe = ({ path, message }: z.core.$ZodIssue) =>
    path.length ? `${path.join(".")}: ${message}` : message;
  throw new Refusal(
    "VALIDATION_ERROR",
    parsed.error.issues.map(describe).join("; "),
    z.flattenError(parsed.error),
  );
}
