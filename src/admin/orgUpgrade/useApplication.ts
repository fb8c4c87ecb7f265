import { useEffect, useState } from "react";
import { UNSENT_PREFIX } from "@/core/auth/session";
import { deviceStore } from "@/platform/deviceStore";
import { type Application, applicationSchema, type Founder } from "./api";

/** It stays on the device until it is granted: a phone may drop the page while its camera takes a document's picture. */
export function useApplication({ userId, countryCode }: Founder) {
  const storeKey = `${UNSENT_PREFIX}${userId}:organization`;
  const [application, setApplication] = useState<Application>(
    () => deviceStore.getJson(storeKey, applicationSchema) ?? { name: "", countryCode, documents: {} },
  );
  useEffect(() => deviceStore.setJson(storeKey, application), [storeKey, application]);
  return { application, setApplication, forget: () => deviceStore.remove(storeKey) };
}
