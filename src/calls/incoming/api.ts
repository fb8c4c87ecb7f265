import { queryOptions } from "@tanstack/react-query";
import { readPerson } from "@/core/identity/people";

export const callerQuery = (userId: string) =>
  queryOptions({ queryKey: ["caller", userId], queryFn: () => readPerson(userId) });
