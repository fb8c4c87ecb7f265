import { createContext, type ReactNode, use, useEffect, useState, useSyncExternalStore } from "react";
import { useLocation } from "react-router";
import { bringGuestChat } from "@/accounts/register/guestJoining";
import { forgetMailStep } from "@/accounts/register/mailStep";
import { isJustVerifiedFresh } from "@/accounts/verification/justVerified";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { useSignUpUnderWay } from "@/core/auth/signUpUnderWay";
import { companionAuth, companionState, isCompanionHiddenAt } from "./companionState";
import { createCompanionStore } from "./companionStore";
import { useGuestGenCount } from "./guestCounter";
import { useInvitation } from "./useInvitation";

function useCompanionValue() {
  const location = useLocation();
  const [{ subscribe, get, actions }] = useState(createCompanionStore);
  const values = useSyncExternalStore(subscribe, get);
  const { isReady, user } = useAuthReady();
  const auth = companionAuth(isReady, useSignUpUnderWay() ? null : user, useAuth().profile);
  const accountId = auth.isLoggedIn ? user?.id : undefined;
  // The mail's link was opened in another tab, whose session can get here before the poll has its answer.
  const awaitedArrived = auth.isLoggedIn && values.awaitingEmail?.toLowerCase() === (user?.email ?? "");

  useEffect(() => {
    const announced = new URLSearchParams(location.search).get("just_verified") === "1";
    if (announced || awaitedArrived || isJustVerifiedFresh()) actions.bumpJustVerified();
  }, [location, awaitedArrived, actions]);

  useEffect(() => {
    if (!accountId) return;
    actions.closeLoggedInOverlay();
    actions.setAwaitingEmail(null);
    forgetMailStep();
    // The next person at this device must not find the account's messages.
    return actions.resetMessages;
  }, [accountId, actions]);

  useEffect(() => {
    if (accountId && user) void bringGuestChat(user);
  }, [accountId, user]);

  return {
    ...values,
    ...actions,
    ...useInvitation(auth.isLoggedIn),
    auth,
    state: companionState(auth, { ...values, justVerified: values.justVerified || awaitedArrived }),
    hidden: isCompanionHiddenAt(location.pathname),
    genCount: useGuestGenCount(),
  };
}

const MyAICompanionContext = createContext<ReturnType<typeof useCompanionValue> | null>(null);

/** Follows a visitor from guest to welcomed user. It is part of the first load; its screens are not. */
export function MyAICompanionProvider({ children }: { children: ReactNode }) {
  return <MyAICompanionContext value={useCompanionValue()}>{children}</MyAICompanionContext>;
}

export function useMyAICompanion() {
  const companion = use(MyAICompanionContext);
  if (companion) return companion;
  console.error("[assistant/companion] the provider is missing, so the bundle is likely stale");
  throw new Error("useMyAICompanion must be used inside <MyAICompanionProvider>");
}
