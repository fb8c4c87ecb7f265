/*
 * Checks the budgets that a metered port puts on calls to vendors, using fake vendors while the
 * database keeps the counts. Tests hand meteredPort the fakes, the limits as settings, and sql,
 * then compare what was tried with what the fake received or which error came back. Counts outlive
 * a single port, since deliveredOfSix builds a new one for each message, so tests stay apart by
 * using fresh users, addresses and destinations.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { newHome, sql } from "../../../local-backend/testing/backend.ts";
import type { Prompt } from "../../functions/_shared/ports/languageModel.ts";
import { meteredPort, type Payer } from "../../functions/_shared/ports/meteredPort.ts";
import { VendorRefusal } from "../../functions/_shared/ports/VendorRefusal.ts";
import { Refusal } from "../../functions/_shared/Refusal.ts";
import type { Settings } from "../../functions/_shared/settings.ts";

const newAddress = (home = newHome(), network = 1) => home(network)["x-forwarded-for"];
const newCaller = () => ({ userId: randomUUID(), address: newAddress() });

/** Tries six text messages at once, and gives how many reached the vendor. */
async function deliveredOfSix(settings: Settings, next: () => { payer?: Payer; to?: string }) {
  let delivered = 0;
  const ports = { sms: { isStandIn: true, send: async () => void delivered++ } };
  // next runs once per message, and what it leaves out becomes a new caller or destination, so the
  // six share just what the test fixes. All sends start before any result is awaited.
  const attempts = Array.from({ length: 6 }, next).map(({ payer = newCaller(), to = randomUUID() }) =>
    meteredPort({ ports, settings, sql }, "sms", payer).send({ to, text: "Hello" }),
  );
  for (const attempt of await Promise.allSettled(attempts)) {
    if (attempt.status === "rejected") expect(attempt.reason).toMatchObject({ code: "BUDGET_EXHAUSTED" });
  }
  return delivered;
}

test.each([
  ["USER", (same: string) => ({ payer: { ...newCaller(), userId: same } })],
  ["DESTINATION", (same: string) => ({ to: same })],
  ["OVERALL", (same: string) => ({ payer: { purpose: same } })],
])("the budget of one %s holds under simultaneous calls (%$)", async (scope, attempt) => {
  const same = randomUUID();
  // Exactly 2: if reading the count and adding to it were separate steps, several calls could see
  // room left and more would get through.
  expect(await deliveredOfSix({ [`BUDGET_SMS_${scope}`]: "2" }, () => attempt(same))).toBe(2);
});

test("a budget of 1,000 refuses nobody before its time", async () => {
  // A parser that stopped at the comma would read 1 and deliver one message, not six.
  expect(await deliveredOfSix({ BUDGET_SMS_USER: "1,000" }, () => ({}))).toBe(6);
});

test("one home cannot use up everybody's text messages, however many networks it has", async () => {
  const settings = { BUDGET_SMS_ADDRESS: "1" };
  const [one, home] = [newAddress(), newHome()];
  const visitors = () => ({ payer: { userId: undefined, address: one } });
  expect(await deliveredOfSix(settings, visitors)).toBe(1);
  let network = 0;
  const users = () => ({ payer: { ...newCaller(), address: newAddress(home, network++) } });
  // Six new users on six networks would all pass a limit of 1 per address. One is refused, so the
  // home as a whole is limited too.
  expect(await deliveredOfSix(settings, users)).toBe(5);
});

test("a translated class leaves its neighbours at the same address their allowance", async () => {
  const ports = { translation: { isStandIn: true, translate: async () => "" } };
  const settings = { BUDGET_TRANSLATION_ADDRESS: "5" };
  const address = newAddress();
  const translate = (place: { room?: string }) =>
    meteredPort({ ports, settings, sql }, "translation", { ...newCaller(), address, ...place }).translate({
      text: "Hello",
      from: "en",
      to: "zh",
    });
  await translate({ room: randomUUID() });
  await translate({});
  // Counted as one each, three calls would fit into 5, so calls for a room must be limited more
  // tightly than that.
  await expect(translate({ room: randomUUID() })).rejects.toMatchObject({ code: "BUDGET_EXHAUSTED" });
});

test("three hundred people of one school can be in a class for six hours", async () => {
  const address = newAddress();
  const ports = { rtc: { isStandIn: true, signToken: async () => ({ appId: "", token: "" }) } };
  const earlier = 300 * 6 * 12 - 1;
  // Counts 21,599 uses at once (300 people, 6 hours, 12 tokens an hour, less one), so the token
  // signed below is the last one needed. The limit of 1e9 keeps this step from being refused, and
  // the key has to match the port's own.
  await sql`
    select private.count_within(private.network_limits('budget:rtc:address', ${address}, 1e9), '1 day', ${earlier})`;
  const rtc = meteredPort({ ports, settings: {}, sql }, "rtc", { ...newCaller(), address });
  await rtc.signToken({ room: "class", uid: 1, role: "audience" });
});

test("callers use up neither what they are refused nor what the platform's notices need", async () => {
  const settings = { BUDGET_SMS_USER: "1", BUDGET_SMS_DESTINATION: "3" };
  const [payer, to] = [newCaller(), randomUUID()];
  expect(await deliveredOfSix(settings, () => ({ payer, to }))).toBe(1);
  // The first round delivered 1 of this destination's 3 and had 5 refused. Had refusals counted,
  // nothing would be left for these 2.
  expect(await deliveredOfSix(settings, () => ({ to }))).toBe(2);
  expect(await deliveredOfSix(settings, () => ({ payer: { purpose: "notice" }, to }))).toBe(3);
});

test("a call that the vendor turns down costs nothing, and one that gets no answer may have cost", async () => {
  const outcomes = [
    new VendorRefusal("UPSTREAM_ERROR"),
    new VendorRefusal("UPSTREAM_ERROR"),
    new Refusal("UPSTREAM_ERROR"),
  ];
  const ports = {
    sms: {
      isStandIn: true,
      async send() {
        throw outcomes.shift();
      },
    },
  };
  const sms = meteredPort({ ports, settings: { BUDGET_SMS_USER: "1" }, sql }, "sms", newCaller());
  const codes: string[] = [];
  for (let n = 0; n < 4; n++) {
    // Two vendor refusals give the budget of 1 back, the plain Refusal leaves it spent, and the
    // fourth call stops before send. Awaiting each call settles it before the next.
    await sms.send({ to: randomUUID(), text: "Hello" }).catch(({ code }) => codes.push(code));
  }
  expect(codes).toEqual(["UPSTREAM_ERROR", "UPSTREAM_ERROR", "UPSTREAM_ERROR", "BUDGET_EXHAUSTED"]);
});

test("a long conversation loses its oldest turns, a huge text is refused, and the reply is bounded", async () => {
  const asked: Prompt[] = [];
  const languageModel = {
    complete: async (prompt: Prompt) => String(asked.push(prompt)),
    async *stream(prompt: Prompt) {
      yield String(asked.push(prompt));
    },
  };
  const model = meteredPort({ ports: { languageModel }, settings: {}, sql }, "languageModel", newCaller());
  const huge = { role: "user", content: "x".repeat(1_000_000) } as const;
  const [system, question] = [
    { role: "system", content: "Be kind" },
    { role: "user", content: "Hello" },
  ] as const;

  // Reading the stream to its end is what runs the generator and records the prompt. The huge turn
  // is dropped while the older system turn stays.
  await Array.fromAsync(model.stream({ turns: [system, huge, question, question], replyTokens: 1e6 }));
  await expect(model.complete({ turns: [system, huge] })).rejects.toThrow("too long");
  expect(asked).toEqual([{ turns: [system, question, question], replyTokens: 16_000 }]);
});
