import * as z from "zod/mini";
import { deviceStore } from "@/platform/deviceStore";
import { parseJson } from "@/platform/text/parseJson";
import { DAY_MS } from "../format/durations";

/** A deed that has had no definite answer, or one that only came after its screen was gone. */
export interface KeptDeed<Order> {
  key: string;
  order: Order;
  startedAt: number;
  /** The user has been told since that it was done. */
  told: boolean;
}

const LONGEST_MS = 7 * DAY_MS;
/** Later, the same order again is meant, as a vote is that may be cast every day. */
const REPEAT_MS = DAY_MS / 24;

const storeKey = (name: string) => `zumi_deed:${name}`;

/** This tab's copies: another tab may have forgotten the deed, and some devices store nothing. */
const ownCopies = new Map<string, string>();

const isYounger = ({ startedAt }: { startedAt: number }, age: number) => Date.now() - startedAt < age;

export const isRecent = (deed: { startedAt: number }) => isYounger(deed, REPEAT_MS);

function parse<Order>(copy: string | null): KeptDeed<Order> | null {
  const schema = z.object({
    key: z.string(),
    order: z.custom<Order>(),
    startedAt: z.number(),
    told: z.boolean(),
  });
  const kept = parseJson(copy, schema);
  return kept && isYounger(kept, kept.told ? REPEAT_MS : LONGEST_MS) ? kept : null;
}

export const readDeed = <Order>(name: string) =>
  parse<Order>(ownCopies.get(name) ?? deviceStore.get(storeKey(name)));

export function keepDeed<Order>(name: string, deed: KeptDeed<Order>) {
  const copy = JSON.stringify(deed);
  ownCopies.set(name, copy);
  deviceStore.set(storeKey(name), copy);
}

export function forgetDeed(name: string, { key }: { key: string }) {
  ownCopies.delete(name);
  if (parse(deviceStore.get(storeKey(name)))?.key === key) deviceStore.remove(storeKey(name));
}
