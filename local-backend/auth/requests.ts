import type { Context } from "hono";
import { z } from "zod";
import { Refusal } from "./refusals.ts";

export const email = z
  .string()
  .trim()
  .toLowerCase()
  .max(255)
  .regex(/^[^\s@\0]+@[^\s@\0]+\.[^\s@\0]+$/, "Unable to validate email address: invalid format");

/** Kept as digits, without the plus sign, as a hosted project keeps it. */
export const phone = z
  .string()
  .transform((text) => text.replace(/^\+|\s/g, ""))
  .pipe(z.string().regex(/^[1-9]\d{5,14}$/, "Invalid phone number format (E.164 required)"));

export const metadata = z.record(z.string(), z.json());
export type Metadata = z.infer<typeof metadata>;

/** Marks a member that a hosted project would act on, so that it is not silently dropped. */
export function unsupported(what: string) {
  return z.null(`The local backend does not support ${what}`).optional();
}

export const noPkce = { code_challenge: unsupported("the PKCE flow") };

export function parse<Schema extends z.ZodType>(schema: Schema, input: unknown): z.output<Schema> {
  const result = schema.safeParse(input);
  if (!result.success) throw new Refusal("validation_failed", result.error.issues[0]?.message);
  return result.data;
}

export async function readBody<Schema extends z.ZodType>(c: Context, schema: Schema) {
  return parse(schema, await c.req.json().catch(() => undefined));
}

/** The network address of whoever sent the request. */
export const addressOf = ({ headers }: Request) =>
  headers.get("x-forwarded-for")?.split(",").at(-1)?.trim() ?? null;

/** The address that a link leads back to: the one asked for if it is the app's, else the app's root. */
export function redirectOf(c: Context, appUrl: string) {
  const app = new URL(appUrl);
  const asked = URL.parse(c.req.query("redirect_to") ?? "");
  return asked?.origin === app.origin && asked.protocol === app.protocol ? asked : app;
}
