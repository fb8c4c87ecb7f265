import { hash, randomBytes, randomInt, scrypt, timingSafeEqual } from "node:crypto";
import { Refusal } from "./refusals.ts";
import type { Database } from "./users.ts";

const MIN_PASSWORD_LENGTH = 6;
const MAX_PASSWORD_BYTES = 72;
/** Modest on purpose: this host holds development accounts, and a test run makes hundreds. */
const BCRYPT_COST = 5;
const SCRYPT_COST = 2 ** 11;

function stretch(secret: string, salt: string) {
  return new Promise<Buffer>((resolve, reject) => {
    scrypt(secret, salt, 32, { N: SCRYPT_COST }, (error, key) => (error ? reject(error) : resolve(key)));
  });
}

/** For what could be guessed: codes of ten digits. */
export async function hashSecret(secret: string) {
  const salt = randomBytes(16).toString("hex");
  return `${salt}:${(await stretch(secret, salt)).toString("hex")}`;
}

export async function matchesSecret(secret: string, stored: string) {
  const [salt = "", key = ""] = stored.split(":");
  const expected = Buffer.from(key, "hex");
  const actual = await stretch(secret, salt);
  return expected.length === actual.length && timingSafeEqual(expected, actual);
}

/** bcrypt, as in a hosted project, so that the schema's own functions can check a password in both. */
export async function hashNewPassword(db: Database, password: string) {
  if (password.length < MIN_PASSWORD_LENGTH) throw new Refusal("weak_password");
  if (Buffer.byteLength(password) > MAX_PASSWORD_BYTES)
    throw new Refusal("validation_failed", `Password cannot be longer than ${MAX_PASSWORD_BYTES} characters`);
  const [row] = await db<[{ hash: string }]>`
    select extensions.crypt(${password}, extensions.gen_salt('bf', ${BCRYPT_COST})) as hash`;
  return row.hash;
}

export async function matchesPassword(db: Database, password: string, stored: string | null = null) {
  const [row] = await db`select extensions.crypt(${password}, ${stored}) = ${stored} as matches`;
  return row?.matches === true;
}

export function newCode() {
  return String(randomInt(10_000_000_000)).padStart(10, "0");
}

export function newToken() {
  return randomBytes(24).toString("base64url");
}

/** Tokens are too long to guess, so an unsalted hash serves, and can be looked up. */
export function hashToken(token: string) {
  return hash("sha256", token);
}
