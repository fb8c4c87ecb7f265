import { useSyncExternalStore } from "react";
import type { Observable } from "./observable";

export function useObservable<T>({ subscribe, get }: Omit<Observable<T>, "set">): T {
  return useSyncExternalStore(subscribe, get);
}
