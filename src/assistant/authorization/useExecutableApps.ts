/*
 * Reads the executable intents through one query and reshapes the result into apps, so a caller
 * gets an empty list, not undefined, until data arrives.
 */
import { useQuery } from "@tanstack/react-query";
import { readExecutableIntents } from "./api";
import { groupIntoApps } from "./executableApps";

/** The apps in which My AI can act. */
export function useExecutableApps() {
  const { data, isPending, error, refetch } = useQuery({
    queryKey: ["executable-intents"],
    queryFn: readExecutableIntents,
    select: groupIntoApps,
  });
  return {
    apps: data ?? [],
    isLoading: isPending,
    error: error?.message ?? null,
    retry: () => void refetch(),
  };
}
