import { deviceStore } from "@/platform/deviceStore";
import { sha256Hex } from "@/platform/text/hex";

/** Holds a digest, since the device may have a next user. */
const KEY = "zumi_link_sent_to";

const digestOf = (email: string) => sha256Hex(email.trim().toLowerCase());

/** Call it when a link is mailed at this device's request. */
export async function expectLink(email: string): Promise<void> {
  deviceStore.set(KEY, await digestOf(email));
}

export async function isLinkExpected(email: string | undefined): Promise<boolean> {
  return email !== undefined && deviceStore.get(KEY) === (await digestOf(email));
}
