import { del, get, set } from "idb-keyval";
import { isNative } from "./native/bridge";

interface SecretStore {
  get(name: string): Promise<string | null>;
  set(name: string, secret: string): Promise<void>;
  remove(name: string): Promise<unknown>;
}

const loadKeychain = () => import("@aparajita/capacitor-secure-storage");

/** The keychain on iOS, the keystore on Android. An entry is in no backup and never leaves the phone. */
const phoneStore: SecretStore = {
  get: async (name) => (await loadKeychain()).SecureStorage.getItem(name),
  async set(name, secret) {
    const { SecureStorage, KeychainAccess } = await loadKeychain();
    await SecureStorage.setDefaultKeychainAccess(KeychainAccess.whenPasscodeSetThisDeviceOnly);
    await SecureStorage.setItem(name, secret);
  },
  remove: async (name) => (await loadKeychain()).SecureStorage.removeItem(name),
};

type Sealed = { key: CryptoKey; iv: Uint8Array<ArrayBuffer>; cipherText: ArrayBuffer };

/** Each secret is encrypted under a key of its own, which the browser uses but never gives out. */
const browserStore: SecretStore = {
  async get(name) {
    const sealed = await get<Sealed>(name);
    if (!sealed) return null;
    const { key, iv, cipherText } = sealed;
    return new TextDecoder().decode(await crypto.subtle.decrypt({ name: "AES-GCM", iv }, key, cipherText));
  },
  async set(name, secret) {
    const key = await crypto.subtle.generateKey({ name: "AES-GCM", length: 256 }, false, [
      "encrypt",
      "decrypt",
    ]);
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const cipherText = await crypto.subtle.encrypt(
      { name: "AES-GCM", iv },
      key,
      new TextEncoder().encode(secret),
    );
    await set(name, { key, iv, cipherText } satisfies Sealed);
  },
  remove: (name) => del(name),
};

/** For what must not lie in `deviceStore`. Unlike that store it rejects, as a lost secret matters. */
export const secretStore = isNative() ? phoneStore : browserStore;
