import { useSyncExternalStore } from "react";
import { observable } from "../async/observable";

const holds = observable(0);

/** Marks a sign-up as under way, and gives the operation that takes the mark back. */
export function holdSignUp(): () => void {
  holds.set(holds.get() + 1);
  return () => holds.set(holds.get() - 1);
}

export const isSignUpUnderWay = () => holds.get() > 0;

/** A sign-up has a session before it is finished, and may lose it again. Its card must stay meanwhile. */
export const useSignUpUnderWay = () => useSyncExternalStore(holds.subscribe, isSignUpUnderWay);
