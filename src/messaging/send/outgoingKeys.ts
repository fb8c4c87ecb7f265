import { deviceStore } from "@/platform/deviceStore";

const KEY_PREFIX = "chat:outgoing:";

/** One key for each message, so that two windows never overwrite each other's. */
export const outgoingKey = (id: string) => KEY_PREFIX + id;

/** The keys of all messages that the device keeps until they are sent. */
export const outgoingKeys = () => deviceStore.keys().filter((key) => key.startsWith(KEY_PREFIX));
