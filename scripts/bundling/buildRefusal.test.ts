/*
 * Checks which pairs of address and key a build accepts, where null means no refusal.
 */
import { UnsecuredJWT } from "jose";
import { expect, test } from "vitest";
import { buildRefusal } from "./buildRefusal.ts";

const url = "https://project.example";
/**
 * An unsigned token will do, because buildRefusal reads the role without verifying a signature.
 */
const keyOf = (role: string) => new UnsecuredJWT({ role }).encode();

// Both kinds of key, tokens and prefixed strings, appear in a public and a secret form.
test.each([
  [url, keyOf("anon"), null],
  [url, "sb_publishable_abc", null],
  [url, "", expect.stringContaining("must know its backend")],
  ["project.example", keyOf("anon"), expect.stringContaining("must know its backend")],
  [url, keyOf("service_role"), expect.stringContaining("secret key")],
  [url, "sb_secret_abc", expect.stringContaining("secret key")],
])("a build for %s with the key %j", (address, key, refusal) => {
  expect(buildRefusal({ VITE_SUPABASE_URL: address, VITE_SUPABASE_ANON_KEY: key })).toEqual(refusal);
});
