/*
 * Checks what performDeed and resumeDeed make of a payment whose outcome the app did not learn. A
 * test deed sends real transfers to the local backend, while a script of answers decides what the
 * app gets to hear of them. Windows are fresh copies of the app's modules, so a deed can be left
 * open in one and settled in another. Most tests compare two things: the code that a press ends
 * with, and the sum that really left the sender's wallet.
 */
import "./device.ts";
import { beforeEach, expect, test, vi } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import {
  chargeCard,
  createContestant,
  LUCKY_PRICE,
  type TestContestant,
} from "../../../local-backend/testing/features/arena.ts";
import { introduce } from "../../../local-backend/testing/features/chats.ts";
import { balanceOf, fund } from "../../../local-backend/testing/features/money.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * A list of values as well as a type, because the test deed looks up at run time whether an answer
 * is a refusal.
 */
const REFUSALS = [
  "RATE_LIMITED",
  "session_ended",
  "no_session",
  "INSUFFICIENT_QUON",
  "wallet_frozen",
] as const;
type Refusal = (typeof REFUSALS)[number];
type Answer = "arrives" | "is lost" | "is lost to another user" | Refusal;

let sender: TestUser;
let friend: TestUser;
/** To the calls of one press. The last goes for all further ones. */
let answers: Answer[] = [];
/**
 * Shared by all windows and reset before each test, so a call shows that some window followed up a
 * finished deed, and with which amount.
 */
const done = vi.fn();

beforeEach(async () => {
  [sender, friend] = await Promise.all([createUser(), createUser()]);
  await Promise.all([fund(sender, 100), introduce(sender, friend)]);
  done.mockReset();
});

/** A window of the app on the same device. A reload is a new one. */
async function openWindow() {
  // Drops the loaded modules, so the imports below build new ones. Windows opened earlier keep
  // theirs and go on working beside the new one.
  vi.resetModules();
  const { defineDeed } = await import("@/core/deeds/defineDeed");
  const { performDeed, resumeDeed } = await import("@/core/deeds/performDeed");
  const { supabase } = await import("@/core/backend/client");
  const { BackendError } = await import("@/core/backend/outcome");
  await supabase.auth.setSession(sender.session);

  const transfer = defineDeed("test", () => ({
    async act(amount: number, key: string) {
      // Answers are used up until one is left, which then stays. With "is lost", "RATE_LIMITED"
      // the first call is lost and all later ones are refused. With no answers this is undefined,
      // and the call goes through as with "arrives".
      const answer = answers.length > 1 ? answers.shift() : answers[0];
      const order = { p_from_user_id: sender.id, p_to_user_id: friend.id, p_amount: amount };
      // Thrown before the request, so a refused call moves no money.
      if (REFUSALS.some((code) => code === answer)) throw { code: answer };
      const { data, error } = await supabase.rpc("transfer_quon_atomic", {
        ...order,
        p_idempotency_key: key,
      });
      if (answer === "is lost to another user") await supabase.auth.setSession(friend.session);
      // The transfer has been sent by now, and the backend's own error, if there was one, is
      // hidden as well.
      if (answer?.startsWith("is lost")) throw { code: "NETWORK_ERROR" };
      if (error) throw new BackendError(error);
      return data;
    },
    follow: (_id, amount) => done(amount),
  }))();
  return {
    /** "done", or the code that says why not. */
    press: (amount: number, ...nextAnswers: Answer[]) => {
      answers = nextAnswers;
      return performDeed(transfer, amount).then(
        () => "done",
        ({ code }: { code: string }) => code,
      );
    },
    resume() {
      answers = [];
      // True means found done, false found not done, and undefined that nothing was open.
      return resumeDeed(transfer).then((outcome) => outcome?.isDone);
    },
  };
}

/** Nothing gets through while it lasts, or only the first request does not. */
async function withoutConnection<T>(work: () => Promise<T>, { forOneRequest = false } = {}) {
  const send = vi.spyOn(globalThis, "fetch");
  const broken = () => Promise.reject(new TypeError("Failed to fetch"));
  if (forOneRequest) send.mockImplementationOnce(broken);
  else send.mockImplementation(broken);
  // The connection returns even when the work fails, or later tests would run without it.
  return work().finally(() => send.mockRestore());
}

/**
 * Counts from the 100 that beforeEach puts into the wallet.
 */
const sent = async () => 100 - (await balanceOf(sender));

test.each(["RATE_LIMITED", "session_ended", "no_session"] as const)(
  "pressing again finds out, also after %s",
  async (refusal) => {
    const { press, resume } = await openWindow();
    // The first call pays and its reply is lost, then the repeat is refused. That refusal says
    // nothing about the first call, so the deed stays open until the fourth press, and the wallet
    // has paid 5, not 20.
    expect(await press(5, "is lost", refusal)).toBe(refusal);
    expect(await press(5, "is lost")).toBe("NETWORK_ERROR");
    expect(await press(5, refusal)).toBe(refusal);
    expect(await press(5)).toBe("done");
    expect(await sent()).toBe(5);
    expect([await resume(), await press(5), await sent()]).toEqual([undefined, "done", 10]);
  },
);

test.each(["INSUFFICIENT_QUON", "wallet_frozen"] as const)(
  "the rules' refusal of a repeat ends the deed, whatever case it is written in: %s",
  async (refusal) => {
    const { press, resume } = await openWindow();
    await withoutConnection(() => press(5));
    // Unlike the refusals in the test above, these settle the matter, so nothing is left to
    // resume.
    expect([await press(5, refusal), await resume()]).toEqual([refusal, undefined]);
  },
);

test("a request that never arrived is known to have failed as soon as the connection is back", async () => {
  const { press } = await openWindow();
  expect(await withoutConnection(() => press(5), { forOneRequest: true })).toBe("deed_given_up");
  expect([await press(5), await sent()]).toEqual(["done", 5]);
});

test("whoever signs out before the reply is lost learns afterwards that it was done, whoever signed in between", async () => {
  expect(await (await openWindow()).press(5, "is lost to another user")).toBe("NETWORK_ERROR");
  // The new window signs the sender in again, since the lost reply left the friend's session
  // behind.
  expect([await (await openWindow()).resume(), await sent()]).toEqual([true, 5]);
});

test("another order waits until it is known what became of the first", async () => {
  const { press } = await openWindow();
  await press(5, "is lost");
  // This press settles the 5 and does not send the 7. The next one sends it, which makes 12.
  expect(await press(7)).toBe("earlier_deed_done");
  expect(done).toHaveBeenCalledWith(5);
  expect([await press(7), await sent()]).toEqual(["done", 12]);

  expect(await withoutConnection(() => press(5))).toBe("NETWORK_ERROR");
  // The 5 never arrived, so nothing needs telling and the 7 goes out at once: 12 + 7 = 19.
  expect([await press(7), await sent()]).toEqual(["done", 19]);
});

test("the same order hours later is another one, though the first had no answer", async () => {
  const { press } = await openWindow();
  const later = async () => {
    const now = Date.now() + 7_200_000;
    using _clock = vi.spyOn(Date, "now").mockReturnValue(now);
    // Without the await, the clock would be put back as soon as the press had begun.
    return await press(5);
  };
  await press(5, "is lost");
  expect([await later(), await press(5), await sent()]).toEqual(["earlier_deed_done", "done", 10]);
  await withoutConnection(() => press(5));
  expect([await later(), await sent()]).toEqual(["done", 15]);
});

test("after a reload the user is told, and pressing again only says so once", async () => {
  await (await openWindow()).press(5, "is lost");
  const { press, resume } = await openWindow();
  expect(await resume()).toBe(true);
  expect(done).toHaveBeenCalledWith(5);
  // The user may be pressing for the payment just reported, so this press sends nothing. The next
  // one counts as a new order.
  expect([await press(5), await sent()]).toEqual(["deed_repeated", 5]);
  expect([await press(5), await sent()]).toEqual(["done", 10]);

  await withoutConnection(() => press(5));
  const reloaded = await openWindow();
  // A failed deed is reported once too, but the press after it pays straight away, without
  // "deed_repeated".
  expect([await reloaded.resume(), await reloaded.resume()]).toEqual([false, undefined]);
  expect([await reloaded.press(5), await sent()]).toEqual(["done", 15]);
});

test("two windows do it once between them", async () => {
  const [one, other] = [await openWindow(), await openWindow()];
  // Either window may win, hence the sorting.
  expect((await Promise.all([one.press(5), other.press(5)])).sort()).toEqual(["deed_in_progress", "done"]);
  expect(await sent()).toBe(5);

  await one.press(5, "is lost");
  await other.resume();
  // The notice is used up by whichever window presses first, so the other one pays.
  expect([await other.press(5), await one.press(5), await sent()]).toEqual(["deed_repeated", "done", 10]);
});

test("another user of the device is told nothing", async () => {
  await (await openWindow()).press(5, "is lost");
  // openWindow reads this variable, so the next window belongs to the new user.
  [sender] = [await createUser()];
  expect(await (await openWindow()).resume()).toBeUndefined();
});

test("a card that was charged in vain is told of once, and does not bar the next vote", async () => {
  vi.stubGlobal("screen", { width: 390, height: 664 });
  const { performDeed, resumeDeed } = await import("@/core/deeds/performDeed");
  const { paidVote } = await import("@/arena/vote/api");
  const { supabase } = await import("@/core/backend/client");
  await supabase.auth.setSession(sender.session);
  const [leaving, staying] = await Promise.all([createContestant(), createContestant()]);
  const voteFor = ({ id, name }: TestContestant, card: { confirm: typeof charge }) =>
    performDeed(
      paidVote(),
      { contestantId: id, contestantName: name, voteType: "lucky", price: LUCKY_PRICE, currency: "USD" },
      { means: { ...card, destroy() {} } },
    );
  async function charge(secret: string) {
    await chargeCard(secret);
    return { status: "succeeded" };
  }

  const network = vi.spyOn(globalThis, "fetch");
  async function confirm(secret: string) {
    const outcome = await charge(secret);
    // The network fails only after the card is charged, so the app cannot learn what became of the
    // vote.
    network.mockRejectedValue(new TypeError("Failed to fetch"));
    return outcome;
  }
  await expect(voteFor(leaving, { confirm })).rejects.toMatchObject({ code: "NETWORK_ERROR" });
  network.mockRestore();
  // With the contestant gone, the paid vote can no longer be cast, and resuming ends in a refund.
  await sql`delete from contestants where id = ${leaving.id}`;

  await expect(resumeDeed(paidVote())).rejects.toMatchObject({ code: "vote_refunded" });
  // The refund was told by the call before, so nothing is open and the next vote is free to go.
  expect(await resumeDeed(paidVote())).toBeNull();
  expect(await voteFor(staying, { confirm: charge })).toMatchObject({ total: 1 });
});
