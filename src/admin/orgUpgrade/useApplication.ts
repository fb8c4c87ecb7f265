import { useEffect, useState } from "react";
import * as z from "zod/mini";
import { UNSENT_PREFIX } from "@/core/auth/session";
import { deviceStore } from "@/platform/deviceStore";
import { applicationSchema, type Founder } from "./api";

/** Until a country is chosen, it is the one of the founder's account, which may still change. */
const enteredSchema = z.extend(applicationSchema, { countryCode: z.optional(z.string()) });

const storeKeyOf = (userId: string) => `${UNSENT_PREFIX}${userId}:organization`;

/** It stays on the device until it is granted: a phone may drop the page while its camera takes a document's picture. */
export function useApplication({ userId, countryCode }: Founder) {
  const storeKey = storeKeyOf(userId);
  const [entered, setEntered] = useState(
    () => deviceStore.getJson(storeKey, enteredSchema) ?? { name: "", documents: {} },
  );
  useEffect(() => deviceStore.setJson(storeKey, entered), [storeKey, entered]);
  return { application: { countryCode, ...entered }, setEntered };
}

export const forgetApplication = (userId: string) => deviceStore.remove(storeKeyOf(userId));
