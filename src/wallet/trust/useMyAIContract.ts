import { useQuery } from "@tanstack/react-query";
import { reloadQueries } from "@/core/backend/queryClient";
import { onRows } from "@/core/realtime/feeds";
import { useLiveRow } from "../balance/useLiveRow";
import { readRequiredContractVersion, readSignedContract } from "./api";

const TOPIC = "ai_contracts";
const REQUIRED_VERSION_KEY = ["contract-required-version"];

/** For when the server misses a signature that the screen believes in. */
export function reloadMyAIContract() {
  reloadQueries(REQUIRED_VERSION_KEY);
  reloadQueries([TOPIC]);
}

/** Whether the user has signed the execution contract in the version now required, live. */
export function useMyAIContract() {
  const { data: requiredVersion = null } = useQuery({
    queryKey: REQUIRED_VERSION_KEY,
    queryFn: readRequiredContractVersion,
    gcTime: 0,
  });
  const { value: contract, ...status } = useLiveRow({
    topic: TOPIC,
    variant: requiredVersion,
    read: async (userId) => (requiredVersion ? readSignedContract(userId, requiredVersion) : null),
    follow: (filter, { reload }) => onRows({ table: "ai_contracts", event: "*", filter }, reload),
  });
  return { requiredVersion, signed: contract !== null, signedAt: contract?.signed_at ?? null, ...status };
}
