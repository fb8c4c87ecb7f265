/*
 * Shows the main wallet's Quon balance beside a top-up link. While the wallet loads or after a
 * failed read it shows a dash, because `quonBalance` falls back to 0 then and would pass for an
 * empty wallet.
 */
import { Wallet } from "lucide-react";
import { formatQuon } from "@/core/format/quon";
import { TopUpLink } from "../topup/TopUpLink";
import { isBalanceKnown, type UserWalletState } from "./useUserWallet";

/** What a dialog may take from the main wallet. */
export function AvailableBalance({ label, wallet }: { label: string; wallet: UserWalletState }) {
  return (
    <p className="flex items-center gap-2 rounded-control bg-fill px-3.5 py-3 text-muted text-sm">
      <Wallet aria-hidden className="size-4 shrink-0" />
      {label}:{" "}
      <span className="ml-auto font-semibold text-fg tabular-nums">
        {isBalanceKnown(wallet) ? formatQuon(wallet.quonBalance) : "—"} Quon
      </span>
      <TopUpLink />
    </p>
  );
}
