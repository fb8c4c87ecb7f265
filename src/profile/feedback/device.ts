/*
 * Reads from the browser and the device's store what a report can attach.
 */
import * as z from "zod/mini";
import { settings } from "@/core/settings";
import { deviceStore } from "@/platform/deviceStore";
import type { Feedback, Operation } from "./report";

const OPERATIONS_KEPT = 10;

/**
 * JSON has no dates, so `ts` is made into one again: the report calls `toISOString` on it.
 */
const opsLogSchema = z.array(
  z.object({ ts: z.coerce.date(), action: z.nullish(z.string()), path: z.string() }),
);

/**
 * With 14 entries the first four are dropped; without a stored log the list is empty.
 */
export const readOpsLog = (): Operation[] =>
  deviceStore.getJson("zumi_ops_log", opsLogSchema)?.slice(-OPERATIONS_KEPT) ?? [];

export const collectDeviceInfo = (): Feedback["device"] => ({
  userAgent: navigator.userAgent,
  language: navigator.language,
  screen: `${innerWidth}x${innerHeight}`,
  appVersion: settings.appVersion,
});
