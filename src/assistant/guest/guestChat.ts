/*
 * Holds the state of one guest chat and decides whether a text is answered locally, by the server
 * or with a request to register. The text is first appended as a turn; then crisis help, the turn
 * limit and a wish to register are checked in that order, and only a text that passes all three
 * goes to the server. The stored history is loaded at most once per chat and put before the turns
 * already there. Readers follow the state through get and subscribe.
 */
import { observable } from "@/core/async/observable";
import { withTimeout } from "@/core/async/withTimeout";
import { helpInCrisis } from "../../../supabase/functions/_shared/catalogues/crisis";
import { bumpGuestGenCount, isGuestLimitReached, readGuestGenCount } from "../companion/guestCounter";
import type { CompanionLanguage } from "../companion/language";
import { askAsGuest, deleteGuestHistory, fetchGuestHistory, type StoredTurn } from "./api";
import { companionSoftGate, detectGuestIntent, pickSoftGate, type SoftGateKind } from "./softGate";
import { texts } from "./texts";

const HISTORY_TIMEOUT_MS = 5000;
const GATE_DELAY_MS = 800;

interface GuestTurn extends StoredTurn {
  id: number;
  /** The turn carries this gate's two buttons. */
  softGate?: SoftGateKind;
}

interface GuestChatState {
  turns: GuestTurn[];
  isSending: boolean;
  /** A copy of the device's counter, which keeps counting where the device cannot store. */
  count: number;
}

/** A guest's chat from its opening to its closing. `triggerGate` asks the guest to register. */
export function createGuestChat(triggerGate: () => void) {
  const { get, set, subscribe } = observable<GuestChatState>({
    turns: [],
    isSending: false,
    count: readGuestGenCount(),
  });
  const update = (change: Partial<GuestChatState>) => set({ ...get(), ...change });
  let lastId = 0;
  let opened: Promise<void> | undefined;

  // Returns the very object put into the state: respondTo finds it by id, and send later looks for
  // it by identity.
  function append(role: GuestTurn["role"], content: string, softGate?: SoftGateKind) {
    const turn = { id: ++lastId, role, content, softGate };
    update({ turns: [...get().turns, turn] });
    return turn;
  }

  const offerAccount = (kind: SoftGateKind, language: CompanionLanguage) =>
    void append("assistant", companionSoftGate(kind, language).message, kind);

  async function loadHistory() {
    const result = await withTimeout(fetchGuestHistory(), HISTORY_TIMEOUT_MS, null);
    if (!result?.data) return console.warn("[assistant/guest] the history was not read:", result?.error);
    // A question may already be in the state, so the stored turns go in front of it. Ids are
    // therefore unique but not ordered: behind a question with id 1, two stored turns would get 2
    // and 3 and stand before it.
    update({ turns: [...result.data.messages.map((turn) => ({ ...turn, id: ++lastId })), ...get().turns] });
  }

  function open() {
    opened ??= loadHistory();
    return opened;
  }

  async function respondTo(question: GuestTurn, language: CompanionLanguage): Promise<void> {
    const help = helpInCrisis(question.content);
    // Crisis help comes before the limit check, so a guest with no turns left still gets it. It
    // neither calls the server nor uses up a turn.
    if (help) return void append("assistant", help);
    const keywordIntent = detectGuestIntent(question.content);
    if (isGuestLimitReached(get().count)) return triggerGate();
    if (keywordIntent === "register") return offerAccount("register", language);

    // A history that came later would hold this turn a second time.
    await open();
    // The question travels as message, so it is left out of the history to avoid sending it twice.
    const earlier = get().turns.filter(({ id }) => id !== question.id);
    const { data, error } = await askAsGuest({
      message: question.content,
      history: earlier.map(({ role, content }) => ({ role, content })),
      guest_turn: get().count,
    });
    // A refusal keeps the question in the chat and asks for registration. Another error withdraws
    // the question, which is what makes send return false.
    if (error?.code === "FORBIDDEN") return triggerGate();
    if (error) return update({ turns: get().turns.filter(({ id }) => id !== question.id) });

    bumpGuestGenCount();
    update({ count: get().count + 1 });
    append("assistant", data.response || texts.tellMore[language]);
    const gate = pickSoftGate(data.intent ?? "chat", keywordIntent);
    // The reply just counted may have been the last one allowed. The full gate then takes the
    // place of the soft offer and waits 800 ms, so that the reply is in the chat first.
    if (isGuestLimitReached(get().count)) setTimeout(triggerGate, GATE_DELAY_MS);
    else if (gate) offerAccount(gate, language);
  }

  return {
    get,
    subscribe,
    open,

    /** False when the text got no answer and was withdrawn. A text that comes during a send is dropped. */
    async send(text: string, language: CompanionLanguage): Promise<boolean> {
      if (get().isSending) return true;
      update({ isSending: true });
      const question = append("user", text);
      await respondTo(question, language);
      update({ isSending: false });
      return get().turns.includes(question);
    },

    declineGate(kind: SoftGateKind, language: CompanionLanguage) {
      update({
        turns: get().turns.map((turn) => (turn.softGate === kind ? { ...turn, softGate: undefined } : turn)),
      });
      append("assistant", companionSoftGate(kind, language).declineReply);
    },

    async clear(): Promise<boolean> {
      const { error } = await deleteGuestHistory();
      if (!error) update({ turns: [] });
      return !error;
    },
  };
}
