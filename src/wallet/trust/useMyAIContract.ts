import { useQuery } from "@tanstack/react-query";
import { onRows } from "@/core/realtime/feeds";
import { useLiveRow } from "../balance/useLiveRow";
import { readRequiredContractVersion, readSignedContract } from "./api";

/** Whether the user has signed the execution contract in the version now required, live. */
export function useMyAIContract() {
  const { data: requiredVersion = null } = useQuery({
    queryKey: ["contract-required-version"],
    queryFn: readRequiredContractVersion,
    gcTime: 0,
  });
  const { value: contract, ...status } = useLiveRow({
    topic: "ai_contracts",
    variant: requiredVersion,
    read: async (userId) => (requiredVersion ? readSignedContract(userId, requiredVersion) : null),
    follow: (filter, { reload }) => onRows({ table: "ai_contracts", event: "*", filter }, reload),
  });
  return { requiredVersion, signed: contract !== null, signedAt: contract?.signed_at ?? null, ...status };
}
