import { fitPrompt, type Prompt, promptLength } from "./languageModel.ts";
import type { Ports } from "./ports.ts";

/** What may be spent in a day. The setting BUDGET_<PORT>_<SCOPE>, such as BUDGET_SMS_OVERALL, replaces one. */
export type DailyLimits = {
  user: number;
  /** Of a meeting, for what is made for all who listen there. It takes the place of the speaker's own. */
  room?: number;
  address: number;
  destination?: number;
  overall: number;
};

/** One unit unless said otherwise. `to` is whom the call reaches. */
export type Cost = { units?: number; to?: string };

export type Meter = {
  /**
   * Refuses the call when a budget is used up. Whoever then makes it hands its failure to the function that this
   * gives, which throws it on and takes back what was not to pay after all.
   */
  spend(cost: Cost): Promise<(failure: unknown) => Promise<never>>;
  /** The method, spending before each call. */
  paid<Request, Reply>(
    method: (request: Request) => Promise<Reply>,
    costOf?: (request: Request) => Cost,
  ): (request: Request) => Promise<Reply>;
};

export type Budget<Port> = DailyLimits & { meter(port: Port, meter: Meter): Port };

const perCharacter = ({ text }: { text: string }) => ({ units: text.length });
const perRecipient = ({ to }: { to: string }) => ({ to });

/** Every port has an entry, so a new one does not compile until it is given a budget or called free. */
export const BUDGETS: { [Name in keyof Ports]: Budget<Ports[Name]> | "free" } = {
  checkout: "free",
  cardPayment: "free",
  mail: {
    user: 200,
    address: 2000,
    destination: 50,
    overall: 50_000,
    meter: (port, { paid }) => ({ ...port, send: paid(port.send, perRecipient) }),
  },
  gmail: {
    user: 200,
    address: 2000,
    destination: 200,
    overall: 200_000,
    meter: (port, { paid }) => ({ ...port, sendReply: paid(port.sendReply, perRecipient) }),
  },
  sms: {
    user: 10,
    address: 100,
    destination: 5,
    overall: 5000,
    meter: (port, { paid }) => ({ ...port, send: paid(port.send, perRecipient) }),
  },
  messenger: {
    user: 1000,
    address: 10_000,
    destination: 500,
    overall: 200_000,
    meter: (port, { paid }) => ({
      ...port,
      send: paid(port.send, ({ platform, contact }) => ({ to: `${platform}:${contact}` })),
    }),
  },
  rtc: {
    user: 500,
    // Whoever is in a conversation takes one every five minutes: three hundred people of one school for six hours.
    address: 25_000,
    overall: 500_000,
    meter: (port, { paid }) => ({ ...port, signToken: paid(port.signToken) }),
  },
  socialPosting: {
    user: 50,
    address: 300,
    overall: 20_000,
    meter: (port, { paid }) => ({
      ...port,
      post: paid(port.post, ({ platforms }) => ({ units: platforms.length })),
    }),
  },
  speech: {
    user: 100_000,
    // Six hours in three languages.
    room: 1_000_000,
    address: 1_000_000,
    overall: 20_000_000,
    meter: (port, { paid }) => ({ ...port, speak: paid(port.speak, perCharacter) }),
  },
  speechToText: {
    user: 500,
    address: 5000,
    overall: 100_000,
    meter: (port, { paid }) => ({
      issueToken: paid(port.issueToken),
      transcribe: paid(port.transcribe),
    }),
  },
  voiceClone: {
    user: 10,
    address: 50,
    overall: 1000,
    meter: (port, { paid }) => ({ ...port, clone: paid(port.clone) }),
  },
  media: {
    user: 100,
    address: 1000,
    overall: 20_000,
    meter: (port, { paid }) => ({
      mix: paid(port.mix),
      join: paid(port.join),
      makeClip: paid(port.makeClip),
      poster: paid(port.poster),
      // Looks only at what a vendor was paid for.
      measure: port.measure,
    }),
  },
  image: {
    user: 100,
    address: 1000,
    overall: 10_000,
    meter: (port, { paid }) => ({ ...port, draw: paid(port.draw) }),
  },
  videoGeneration: {
    user: 60,
    address: 300,
    overall: 2000,
    meter: (port, { paid }) => ({ ...port, start: paid(port.start) }),
  },
  translation: {
    user: 500_000,
    room: 2_000_000,
    address: 5_000_000,
    overall: 100_000_000,
    meter: (port, { paid }) => ({ ...port, translate: paid(port.translate, perCharacter) }),
  },
  languageModel: {
    user: 4_000_000,
    address: 30_000_000,
    overall: 500_000_000,
    meter(port, { spend }) {
      async function admit(prompt: Prompt) {
        const fitted = fitPrompt(prompt);
        const fail = await spend({ units: promptLength(fitted.turns) + fitted.replyTokens });
        return { fitted, fail };
      }
      return {
        async complete(prompt) {
          const { fitted, fail } = await admit(prompt);
          return port.complete(fitted).catch(fail);
        },
        async *stream(prompt) {
          const { fitted, fail } = await admit(prompt);
          try {
            yield* port.stream(fitted);
          } catch (failure) {
            await fail(failure);
          }
        },
      };
    },
  },
};
