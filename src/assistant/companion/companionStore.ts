import { replaceEqualDeep } from "@tanstack/react-query";
import { isJustVerifiedFresh } from "@/accounts/verification/justVerified";
import { observable } from "@/core/async/observable";
import type { IntentResult } from "@/core/intents/intentResult";

type CompanionMode = "dot" | "floating" | "fullscreen";

export interface CompanionMessage {
  id: string;
  createdAt: number;
  from: "user" | "ai";
  text: string;
  variant: "user" | "ai";
  /** A request's result, drawn as a card in place of the text. */
  intent?: IntentResult;
}

interface CompanionValues {
  mode: CompanionMode;
  messages: CompanionMessage[];
  awaitingEmail: string | null;
  justVerified: boolean;
  justVerifiedTick: number;
  /** The guest has been asked to register. Only a reload takes that back. */
  forceGate: boolean;
  /** A text for the guest chat to send as soon as it is idle. */
  queuedGuestMessage: { id: string; text: string } | null;
  forceLoggedInOverlay: boolean;
}

const newId = (prefix: string) => `${prefix}-${Date.now()}-${Math.random().toString(36).slice(2, 8)}`;

/** What the companion's screens share. It lives in memory and is lost with a reload. */
export function createCompanionStore() {
  const { get, set, subscribe } = observable<CompanionValues>({
    mode: "dot",
    messages: [],
    awaitingEmail: null,
    justVerified: isJustVerifiedFresh(),
    justVerifiedTick: 0,
    forceGate: false,
    queuedGuestMessage: null,
    forceLoggedInOverlay: false,
  });
  // Equal values stay the same object, and so redraw nothing.
  const update = (change: Partial<CompanionValues>) => set(replaceEqualDeep(get(), { ...get(), ...change }));
  const setMode = (mode: CompanionMode) => update({ mode });
  const setJustVerified = (justVerified: boolean) =>
    update({ justVerified, justVerifiedTick: get().justVerifiedTick + 1 });

  const actions = {
    setMode,
    toggleFullscreen: () => setMode(get().mode === "fullscreen" ? "floating" : "fullscreen"),
    collapseToDot: () => setMode("dot"),
    expandFromDot: () => setMode("floating"),
    /** Leaves alone an overlay that a quick guest has opened, even one that is not drawn yet. */
    wake() {
      if (get().mode === "dot") setMode("floating");
    },
    addMessage: (message: Omit<CompanionMessage, "id" | "createdAt">) =>
      update({ messages: [...get().messages, { ...message, id: newId("m"), createdAt: Date.now() }] }),
    /** What has come of a card. Once that is gone with its account, nobody else is told. */
    addOutcome(cardId: string, text: string): void {
      if (get().messages.some(({ id }) => id === cardId))
        actions.addMessage({ from: "ai", variant: "ai", text });
    },
    resetMessages: () => update({ messages: [] }),
    setAwaitingEmail: (awaitingEmail: string | null) => update({ awaitingEmail }),
    bumpJustVerified: () => setJustVerified(true),
    finishJustVerified: () => setJustVerified(false),
    triggerGate: () => update({ forceGate: true }),
    queueGuestMessage: (text: string) => update({ queuedGuestMessage: { id: newId("guest"), text } }),
    clearGuestMessage: () => update({ queuedGuestMessage: null }),
    openLoggedInOverlay: () => update({ forceLoggedInOverlay: true }),
    closeLoggedInOverlay: () => update({ forceLoggedInOverlay: false }),
  };
  return { get, subscribe, actions };
}
