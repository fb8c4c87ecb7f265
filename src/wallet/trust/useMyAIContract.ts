import { reloadQueries } from "@/core/backend/queryClient";
import { onRows } from "@/core/realtime/feeds";
import { useLiveRow } from "../balance/useLiveRow";
import { readContractStatus } from "./api";

const TOPIC = "ai_contracts";

/** For when the server misses a signature that the screen believes in. */
export function reloadMyAIContract() {
  reloadQueries([TOPIC]);
}

/** Whether the user has signed the execution contract in the version now required, live. */
export function useMyAIContract() {
  const { value: contract, ...status } = useLiveRow({
    topic: TOPIC,
    read: readContractStatus,
    follow: (filter, { reload }) => onRows({ table: "ai_contracts", event: "*", filter }, reload),
  });
  return {
    requiredVersion: contract?.requiredVersion ?? null,
    signed: Boolean(contract?.signature),
    signedAt: contract?.signature?.signed_at ?? null,
    ...status,
  };
}
