/**
 * Turns the state of the contract, the authorization and the wallet into a verdict and a single
 * next step. The checks report each condition separately, while the next step names just the first
 * gap in a fixed order.
 */
interface TrustState {
  contract: { isLoading: boolean; signed: boolean };
  auth: { isLoading: boolean; hasActive: boolean };
  wallet: { isLoading: boolean; exists: boolean; isKilled: boolean; isPaused: boolean };
}

type NextStep =
  "loading" | "sign_contract" | "create_authorization" | "topup_wallet" | "resume_wallet" | "ready";

/**
 * The order is the rule. Loading comes first, so a source not yet read is not taken for a missing
 * one. Killed is tested before paused, so a wallet that is both gives `topup_wallet`.
 */
function nextStepOf({ contract, auth, wallet }: TrustState): NextStep {
  if (contract.isLoading || auth.isLoading || wallet.isLoading) return "loading";
  if (!contract.signed) return "sign_contract";
  if (!auth.hasActive) return "create_authorization";
  if (!wallet.exists || wallet.isKilled) return "topup_wallet";
  return wallet.isPaused ? "resume_wallet" : "ready";
}

/** The three conditions under which My AI may spend. The balance is none of them. */
export function readinessOf(state: TrustState) {
  const { contract, auth, wallet } = state;
  const checks = {
    contractSigned: contract.signed,
    authorizationActive: auth.hasActive,
    walletAlive: wallet.exists && !wallet.isKilled && !wallet.isPaused,
  };
  const nextStep = nextStepOf(state);
  // `ready` looks at the checks alone and `isLoading` at the sources, so both can be true at once.
  return { ready: Object.values(checks).every(Boolean), isLoading: nextStep === "loading", checks, nextStep };
}
