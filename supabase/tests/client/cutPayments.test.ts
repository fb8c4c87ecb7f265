import "./device.ts";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { payout } from "@/admin/settlements/api";
import { SETTLEMENT_FORM_DEFAULTS } from "@/admin/settlements/settlement";
import { numberLoan } from "@/assistant/numberCards/assets/api";
import { supabase } from "@/core/backend/client";
import { queryClient } from "@/core/backend/queryClient";
import { leavesOutcomeUnknown, performDeed } from "@/core/deeds/performDeed";
import { liveTip } from "@/live/liveTips/api";
import { mallPurchase, productQuery } from "@/mall/product/api";
import { packetOpening } from "@/messaging/cards/money/api";
import { numberBid } from "@/numbers/auctions/api";
import { benefitSwap, feeRenewal } from "@/numbers/holdings/api";
import { numberPurchase, type PurchaseMode } from "@/numbers/purchase/api";
import { pageantVote } from "@/pageants/vote/api";
import { prepareTransfer } from "@/wallet/send/api";
import { aiTopUp } from "@/wallet/topup/api";
import { redPacket, transfer } from "@/wallet/transfer/api";
import { sql } from "../../../local-backend/testing/backend.ts";
import { makePlatformAdmin } from "../../../local-backend/testing/features/admins.ts";
import { introduce } from "../../../local-backend/testing/features/chats.ts";
import { openLiveRoom } from "../../../local-backend/testing/features/live.ts";
import { createSeller } from "../../../local-backend/testing/features/mall.ts";
import {
  assertBooksBalance,
  fund,
  sendQuon,
  signContract,
} from "../../../local-backend/testing/features/money.ts";
import {
  billHoldingFee,
  createAuction,
  createListing,
  createTrader,
  giveNumber,
  unissuedNumber,
} from "../../../local-backend/testing/features/numbers.ts";
import { createEvent, enterContestant } from "../../../local-backend/testing/features/pageants.ts";
import type { TestUser } from "../../../local-backend/testing/users.ts";

type Press = () => Promise<unknown>;

/** A listing to buy, as the market's pages show it. */
const numberOrder = async (payer: "USD" | "Quon" | "My AI", mode: PurchaseMode, seller?: TestUser) => {
  const listing = seller && (await createListing(seller, 10));
  const zumi_number = listing?.number ?? unissuedNumber();
  const [{ total }] = await sql<[{ total: number }]>`
    select ${payer === "USD" ? sql`(price).buyer_total_usd` : sql`(price).price_quon`}::float as total
    from private.offer_of_number(${zumi_number}, false)`;
  return { zumi_number, listingId: listing?.listingId ?? null, mode, payer, expected_total: total };
};

/** Each kind of payment, as its screen makes it at every press. */
const payments: Record<string, (payer: TestUser, other: TestUser) => Press | Promise<Press>> = {
  "a transfer": async (payer, other) => {
    await introduce(payer, other);
    const { id, zumiNumber, displayName } = other;
    const to = { user_id: id, zumi_number: zumiNumber, display_name: displayName, avatar_url: null };
    const order = { toZumiNumber: zumiNumber, amount: 5, message: null, verified: { from: payer.id, to } };
    return () => performDeed(transfer(), order);
  },
  "a red packet": (_payer, { zumiNumber }) => {
    const order = { toZumiNumber: zumiNumber, amount: 5, message: null };
    return async () =>
      performDeed(redPacket(), order, { means: (await prepareTransfer("redpacket", order)).token });
  },
  "the opening of a red packet": async (payer, other) => {
    await fund(other, 5);
    const id = await sendQuon("redpacket", other, payer, 5);
    return () => performDeed(packetOpening(id), 5);
  },
  "a top-up of the AI wallet": () => () => performDeed(aiTopUp(), 5),
  "a tip": async (_payer, other) => {
    const { id } = await openLiveRoom(other);
    return () => performDeed(liveTip(), { roomId: id, hostName: other.displayName, amount: 5 });
  },
  "a pageant vote": async (payer) => {
    const { id, event_id } = await enterContestant(await createEvent(), 1);
    const contestant = { id, event_id, display_name: "Star", contestant_number: 1 };
    const cast = { vote_type: "paid", vote_count: 1, paid_quon: 2.88, test_mode: true } as const;
    const success = { en: "", zh: "" };
    return () => performDeed(pageantVote(contestant), { voterId: payer.id, cast, success });
  },
  ...Object.fromEntries(
    (["physical", "digital"] as const).map((product_type) => [
      `a ${product_type} product`,
      async (payer: TestUser) => {
        const { productId } = await createSeller({ product_type });
        const product = await queryClient.fetchQuery(productQuery(productId));
        const order = { productId, buyerId: payer.id, countryCode: "CN" };
        return () => performDeed(mallPurchase(), order, { means: product ?? undefined });
      },
    ]),
  ),
  "a number in USD": async (_payer, other) => {
    const order = await numberOrder("USD", "buy", other);
    return () => performDeed(numberPurchase(), order);
  },
  "a new number in Quon": async () => {
    const order = await numberOrder("Quon", "first_hand");
    return () => performDeed(numberPurchase(), order);
  },
  "a new number that My AI pays for": async (payer) => {
    await sql`
      insert into ai_authorizations (user_id, scope_apps, per_call_cap_quon, daily_cap_quon, monthly_cap_quon)
      values (${payer.id}, '{*}', 200, 200, 200)`;
    await sql`select private.top_up_ai_wallet('ai', ${payer.id}, 200, null)`;
    const order = await numberOrder("My AI", "first_hand");
    return () => performDeed(numberPurchase(), order);
  },
  "a bid": async () => {
    const { id } = await createAuction();
    return () => performDeed(numberBid(id), 110);
  },
  "a new benefit number": async (payer) => {
    const number = await giveNumber(payer);
    return () => performDeed(benefitSwap(), { old: payer.zumiNumber, number, fee: 10 });
  },
  "a holding fee": async (payer) => {
    const number = await giveNumber(payer);
    await billHoldingFee(number);
    return () => performDeed(feeRenewal(), number);
  },
  "a loan": async (payer) => {
    const zumi_number = await giveNumber(payer);
    return () => performDeed(numberLoan(zumi_number), { zumi_number, loan_amount_usd: 1, apr: 12 });
  },
  "a settlement": async (payer, other) => {
    await Promise.all([makePlatformAdmin(payer), fund(other, 5)]);
    const settlement = { ...SETTLEMENT_FORM_DEFAULTS, amount: 5 };
    return () => performDeed(payout(), { recipientId: other.id, settlement });
  },
};

beforeAll(async () => {
  // A commit waits for a standby, which does not exist, only where it says that it does (`cluster.ts`).
  await sql`
    create or replace function private.test_wait_at_commit() returns trigger language plpgsql as $$
    begin
      perform set_config('synchronous_commit', 'on', true);
      return null;
    end $$`;
});

afterAll(assertBooksBalance);

/** Ends the connection that stores the payer's next deed once that is committed, and before anybody is told. */
async function cutAtCommit(payer: TestUser, press: Press) {
  const trigger = sql(`test_cut_${payer.id}`);
  await sql`
    create trigger ${trigger} after insert on private.deeds
    for each row when (new.user_id = ${sql.unsafe(`'${payer.id}'`)}) execute function private.test_wait_at_commit()`;
  const pressed = press().then(
    () => "done",
    ({ code }: { code: string }) => code,
  );
  const send = vi.spyOn(globalThis, "fetch");
  await expect.poll(async () => (await waiting()).count).toBe(1);
  send.mockImplementation(async () => Response.json({ code: "PGRST001", message: "Gone" }, { status: 503 }));
  await sql`select pg_terminate_backend(pid) from (${waiting()}) as waiting`;
  const answer = await pressed;
  send.mockRestore();
  await sql`drop trigger ${trigger} on private.deeds`;
  return answer;
}

const waiting = () => sql`select pid from pg_stat_activity where wait_event = 'SyncRep'`;

test.each(Object.entries(payments))(
  "%s that was cut off after its commit is found done",
  async (_name, prepare) => {
    const [payer, other] = await Promise.all([
      createTrader({ usd: 500, quon: 500, verified: true }),
      createTrader(),
    ]);
    await Promise.all([supabase.auth.setSession(payer.session), signContract(payer)]);
    const press = await prepare(payer, other);
    const deeds = () => sql`select from private.deeds where user_id = ${payer.id}`;
    const { count: earlier } = await deeds();

    expect(leavesOutcomeUnknown({ code: await cutAtCommit(payer, press) })).toBe(true);
    await press();
    expect((await deeds()).count).toBe(earlier + 1);
  },
);
