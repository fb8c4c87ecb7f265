import { CompactEncrypt, compactDecrypt } from "jose";

const utf8 = (text: string) => new TextEncoder().encode(text);

const keyOf = async (secret: string) => new Uint8Array(await crypto.subtle.digest("SHA-256", utf8(secret)));

/** Encrypts what is stored but must not be read out of the database. */
export const seal = async (text: string, secret: string) =>
  new CompactEncrypt(utf8(text))
    .setProtectedHeader({ alg: "dir", enc: "A256GCM" })
    .encrypt(await keyOf(secret));

/** Rejects unless the secret is the one that it was sealed with. */
export const unseal = async (sealed: string, secret: string) =>
  new TextDecoder().decode((await compactDecrypt(sealed, await keyOf(secret))).plaintext);
