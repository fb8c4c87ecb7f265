import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { failureCode } from "@/core/backend/failureCode";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { type AgreementLanguage, acceptAgreement, agreementQuery } from "./api";

/** The agreement in force for a key, and whether the user still has to accept it. */
export function useLegalAgreement(key: string, language: AgreementLanguage = "zh") {
  const options = agreementQuery(key, language);
  const { queryKey } = options;
  const { data, error, isFetching } = useQuery({ ...options, placeholderData: keepPreviousData });
  const [acceptError, setAcceptError] = useState<string | null>(null);

  async function accept(): Promise<boolean> {
    if (!data) return false;
    const { error: refusal } = await acceptAgreement(data.agreement);
    setAcceptError(refusal?.message ?? null);
    if (refusal) {
      // The version on screen may have been superseded, and could then never be accepted.
      await reloadQueries(queryKey);
      return false;
    }
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, { ...data, needs_acceptance: false });
    return true;
  }

  return {
    agreement: data?.agreement ?? null,
    needsAcceptance: data?.needs_acceptance ?? false,
    loading: isFetching,
    /** No version is in force, so what needs the agreement cannot be done. */
    isMissing: failureCode(error) === "NOT_FOUND",
    error: acceptError ?? error?.message ?? null,
    accept,
    refetch() {
      setAcceptError(null);
      return reloadQueries(queryKey);
    },
  };
}
