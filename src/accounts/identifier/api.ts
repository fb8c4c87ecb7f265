import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";

const reply = z.object({ email: z.nullish(z.string()) });

/** The sign-in e-mail behind a Zumi number, an e-mail address or a phone number; null when none is found. */
export async function resolveLoginEmail(text: string): Promise<string | null> {
  const identifier = text.trim();
  if (identifier.includes("@")) return identifier;
  const { data } = await callApi(
    "resolve-login-identifier",
    { identifier },
    { allowAnonymous: true, schema: reply },
  );
  return data?.email ?? null;
}
