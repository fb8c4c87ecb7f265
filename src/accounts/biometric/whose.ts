import { observable } from "@/core/async/observable";
import type { BoundAccount } from "./availability";

interface Question {
  accounts: BoundAccount[];
  answer: (account: BoundAccount | null) => void;
}

/** Drawn by `BiometricAutoLogin`, which every page has. */
export const whoseSignIn = observable<Question | null>(null);

/** The account to sign in to, of those that are bound on this device; null when there is none, or the user chooses none. */
export async function askWhose(accounts: BoundAccount[]): Promise<BoundAccount | null> {
  if (accounts.length < 2) return accounts[0] ?? null;
  whoseSignIn.get()?.answer(null);
  return new Promise((resolve) =>
    whoseSignIn.set({
      accounts,
      answer(account) {
        whoseSignIn.set(null);
        resolve(account);
      },
    }),
  );
}
