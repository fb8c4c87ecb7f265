import { bufferToBase64URLString, startAuthentication, startRegistration } from "@simplewebauthn/browser";
import type { Credential } from "@/core/auth/biometricCredential";
import { settings } from "@/core/settings";

const TIMEOUT_MS = 60_000;
const ES256 = -7;
const RS256 = -257;

const base64url = (bytes: Uint8Array<ArrayBuffer>) => bufferToBase64URLString(bytes.buffer);
const freshChallenge = () => base64url(crypto.getRandomValues(new Uint8Array(32)));

export const hasAuthenticator = () => PublicKeyCredential.isUserVerifyingPlatformAuthenticatorAvailable();

/** Makes a credential on the device's own authenticator. Rejects when the user dismisses the dialog. */
export async function createCredential(email: string, userId: string): Promise<Credential> {
  const { id, rawId } = await startRegistration({
    optionsJSON: {
      challenge: freshChallenge(),
      rp: { name: settings.wordmark, id: location.hostname },
      user: {
        id: base64url(new TextEncoder().encode(userId)),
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
export async function assertCredential({ credentialId, rawId }: Credential): Promise<void> {
  const id = (rawId ?? credentialId).replaceAll("+", "-").replaceAll("/", "_").replace(/=+$/, "");
  await startAuthentication({
    optionsJSON: {
      challenge: freshChallenge(),
      rpId: location.hostname,
      allowCredentials: [{ id, type: "public-key", transports: ["internal"] }],
      userVerification: "required",
      timeout: TIMEOUT_MS,
    },
  });
}
