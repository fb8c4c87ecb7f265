import type { Row } from "@/core/backend/client";
import { onRows } from "@/core/realtime/feeds";
import { readUserWallet } from "./api";
import { useLiveRow } from "./useLiveRow";

export interface UserWalletState {
  wallet: Row<"user_wallets"> | null;
  quonBalance: number;
  usdBalance: number;
  isLoading: boolean;
  error: string | null;
}

export const isBalanceKnown = ({ isLoading, error }: UserWalletState) => !isLoading && !error;

/** A balance that could not be read bars nothing: the backend checks every payment itself. */
export const exceedsBalance = (amount: number, wallet: UserWalletState) =>
  isBalanceKnown(wallet) && amount > wallet.quonBalance;

/** The user's main wallet, live. */
export function useUserWallet(): UserWalletState {
  const { value: wallet, ...status } = useLiveRow({
    topic: "user_wallet",
    read: readUserWallet,
    // Deletions pass the filter whoever's row it was, so only a read can tell.
    follow: (filter, { reload, replace }) =>
      onRows({ table: "user_wallets", event: "*", filter }, (change) =>
        change.eventType === "DELETE" ? reload() : replace(change.new),
      ),
  });
  return {
    wallet,
    quonBalance: Number(wallet?.quon_balance ?? 0),
    usdBalance: Number(wallet?.usd_balance ?? 0),
    ...status,
  };
}
