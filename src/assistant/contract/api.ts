import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { sha256Hex } from "@/platform/text/hex";
import {
  MYAI_CONTRACT_TEXT,
  MYAI_CONTRACT_VERSION,
} from "../../../supabase/functions/_shared/catalogues/executionContract";

const contractSchema = z.looseObject({ id: z.string(), version: z.string(), signed_at: z.string() });
const replySchema = z.object({ contract: contractSchema, idempotent: z.boolean() });

export type SignedContract = z.infer<typeof contractSchema>;

export async function signContract() {
  const signature = { version: MYAI_CONTRACT_VERSION, payload_hash: await sha256Hex(MYAI_CONTRACT_TEXT) };
  return callMoneyAction("myai-sign-contract", signature, replySchema);
}
