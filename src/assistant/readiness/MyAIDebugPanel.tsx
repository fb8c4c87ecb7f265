/*
 * Collects the user's wallet, the AI wallet, the authorization, the contract and the resulting
 * verdict into one report, then shows it as JSON in a corner of the window and logs it. The data
 * comes from two hooks and the panel offers no action of its own.
 */
import { useUserWallet } from "@/wallet/balance/useUserWallet";
import { useMyAIReadiness } from "./useMyAIReadiness";

const TITLE = "🔧 MyAI Debug (DEV only)";

/** Everything that decides whether My AI may spend, as the client sees it. */
export default function MyAIDebugPanel() {
  const { quonBalance, usdBalance, isLoading, error } = useUserWallet();
  const { wallet, auth, contract, ready, checks, nextStep } = useMyAIReadiness();
  const { exists, balance, isKilled, isPaused, snapshot } = wallet;
  const { requiredVersion, signed, signedAt } = contract;

  // The plain `error` belongs to the user's wallet; the other three are read from their own
  // objects to keep them apart. `JSON.stringify` drops undefined fields, so a key absent from the
  // panel can still be seen in the console.
  const report = {
    user_wallet: { quonBalance, usdBalance, isLoading, error },
    ai_wallet: { exists, balance, isKilled, isPaused, snapshot, error: wallet.error },
    active_auth: { hasActive: auth.hasActive, auth: auth.auth, error: auth.error },
    contract: { requiredVersion, signed, signedAt, error: contract.error },
    three_check: { ready, checks, nextStep },
  };
  // Logs on each render, so the console keeps the sequence of states while the panel shows just
  // the latest.
  console.info("[assistant/readiness] report:", report);

  return (
    <aside
      aria-label={TITLE}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: a long report must scroll by keyboard too
      tabIndex={0}
      className="fixed top-2 right-2 z-banner max-h-[70vh] max-w-90 overflow-y-auto rounded-control border-2 border-danger bg-raised p-3 shadow-float"
    >
      <p className="mb-1 font-semibold text-danger text-xs">{TITLE}</p>
      <pre className="wrap-anywhere whitespace-pre-wrap font-mono text-[10px]">
        {JSON.stringify(report, null, 2)}
      </pre>
    </aside>
  );
}
