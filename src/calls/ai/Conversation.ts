import { withTimeout } from "@/core/async/withTimeout";
import { langCodeOf, pickText, readsChinese, type Text } from "@/core/language/text";
import type { AICallTurn } from "./api";
import { isGreetingOnly } from "./greetings/isGreetingOnly";
import { stockLines } from "./texts";

const REPLY_TIMEOUT_MS = 25_000;
const TURNS_SENT = 60;

export interface ConversationServices {
  /** The assistant's answer; empty when there is none. */
  ask: (message: string, history: AICallTurn[]) => Promise<string>;
  pickGreeting: (language: "zh" | "en") => Promise<{ text: string }>;
  log: (turn: AICallTurn) => void;
}

/** What is said in an AI call, and what the assistant answers. Every turn is logged as it is added. */
export class Conversation {
  readonly #services: ConversationServices;
  readonly #history: AICallTurn[] = [];

  constructor(services: ConversationServices) {
    this.#services = services;
  }

  get hasBegun(): boolean {
    return this.#history.length > 0;
  }

  /** The line that breaks the first silence; null when the user has spoken first. */
  async openingLine(stillWanted: () => boolean): Promise<string | null> {
    if (this.hasBegun) return null;
    const greeting = await this.#greeting(stockLines.openingGreeting);
    return this.hasBegun || !stillWanted() ? null : this.#add("assistant", greeting);
  }

  /** Never rejects: a failure is answered with an apology. */
  async answer(utterance: string): Promise<string> {
    const earlier = this.#history.slice(-TURNS_SENT);
    this.#add("user", utterance);
    try {
      const reply = isGreetingOnly(utterance)
        ? await this.#greeting(stockLines.greetingBack)
        : await withTimeout(this.#services.ask(utterance, earlier), REPLY_TIMEOUT_MS, "");
      return this.#add("assistant", reply || pickText(stockLines.noReply));
    } catch (error) {
      console.warn("[calls/ai] a turn failed:", error);
      return this.#add("assistant", pickText(stockLines.networkTrouble));
    }
  }

  #greeting(fallback: Text): Promise<string> {
    return this.#services.pickGreeting(langCodeOf(readsChinese())).then(
      ({ text }) => text,
      () => pickText(fallback),
    );
  }

  #add(role: AICallTurn["role"], content: string): string {
    this.#history.push({ role, content });
    this.#services.log({ role, content });
    return content;
  }
}
