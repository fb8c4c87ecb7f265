import {
  base64URLStringToBuffer,
  bufferToBase64URLString,
  type PublicKeyCredentialDescriptorJSON,
  startAuthentication,
  startRegistration,
} from "@simplewebauthn/browser";
import type { Credential } from "@/core/auth/biometricCredential";
import { settings } from "@/core/settings";
import { randomHex } from "@/platform/text/hex";
import { MOST_KEPT_BYTES } from "./passkeySignIn";

const TIMEOUT_MS = 60_000;
const ES256 = -7;
const RS256 = -257;

const base64url = (bytes: Uint8Array<ArrayBuffer>) => bufferToBase64URLString(bytes.buffer);
const freshChallenge = () => base64url(crypto.getRandomValues(new Uint8Array(32)));

export const hasAuthenticator = () => PublicKeyCredential.isUserVerifyingPlatformAuthenticatorAvailable();

/**
 * Makes a credential on the device's own authenticator, which keeps up to 64 bytes with it. Rejects when the user dismisses
 * the dialog.
 */
export async function createCredential(email: string, kept: string): Promise<Credential> {
  // Somebody's phone and computer share their passkeys, and one that keeps the same replaces the other device's.
  const unique = new TextEncoder().encode(`${kept} ${randomHex(8)}`).slice(0, MOST_KEPT_BYTES);
  const { id, rawId } = await startRegistration({
    optionsJSON: {
      challenge: freshChallenge(),
      rp: { name: settings.wordmark, id: location.hostname },
      user: {
        id: base64url(unique),
        name: email,
        displayName: email.replace(/@.*/, ""),
      },
      pubKeyCredParams: [ES256, RS256].map((alg) => ({ type: "public-key", alg })),
      authenticatorSelection: {
        authenticatorAttachment: "platform",
        userVerification: "required",
        residentKey: "preferred",
      },
      timeout: TIMEOUT_MS,
      attestation: "none",
    },
  });
  return { credentialId: id, rawId };
}

/** Rejects unless the user passes the check. The assertion proves nothing to the backend and is not sent. */
const assert = (allowCredentials?: PublicKeyCredentialDescriptorJSON[]) =>
  startAuthentication({
    optionsJSON: {
      challenge: freshChallenge(),
      rpId: location.hostname,
      allowCredentials,
      userVerification: "required",
      timeout: TIMEOUT_MS,
    },
  });

export async function assertCredential({ credentialId, rawId }: Credential): Promise<void> {
  const id = (rawId ?? credentialId).replaceAll("+", "-").replaceAll("/", "_").replace(/=+$/, "");
  await assert([{ id, type: "public-key", transports: ["internal"] }]);
}

/** The user picks one of those that this device has for the app, or holds out their phone to a computer. */
export async function pickCredential() {
  const { id, rawId, response, authenticatorAttachment } = await assert();
  return {
    credential: { credentialId: id, rawId },
    kept: new TextDecoder().decode(base64URLStringToBuffer(response.userHandle ?? "")),
    isOfThisDevice: authenticatorAttachment !== "cross-platform",
  };
}
