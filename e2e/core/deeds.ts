import type { Locator, Page } from "@playwright/test";
import { GOOD_CARD } from "../../local-backend/stand-ins/cardPayment.ts";
import { socialPosts } from "../../local-backend/stand-ins/socialPosting.ts";
import { sql } from "../../local-backend/testing/backend.ts";
import { createOperator } from "../../local-backend/testing/features/admins.ts";
import { createContestant } from "../../local-backend/testing/features/arena.ts";
import { addMessage, createDirectChat, createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { openLiveRoom } from "../../local-backend/testing/features/live.ts";
import { createSeller, orderStatuses } from "../../local-backend/testing/features/mall.ts";
import {
  balanceOf,
  createUserWithQuon,
  sendQuon,
  signContract,
} from "../../local-backend/testing/features/money.ts";
import {
  createListing,
  createTrader,
  giveNumber,
  usdOf,
} from "../../local-backend/testing/features/numbers.ts";
import { createEvent, enterContestant } from "../../local-backend/testing/features/pageants.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { ARENA, openVoteSheet } from "../arena/arena.ts";
import { button } from "../fixtures/button.ts";
import { send } from "../fixtures/chat.ts";
import { mainWallet } from "../fixtures/wallet.ts";

/** A screen that offers a deed. */
export interface Screen {
  path: string;
  /** Leads to the screen of the deed, if the page is not that itself. */
  openScreen?(page: Page): Promise<unknown>;
  /** Leads to the deed's button. */
  prepare(page: Page): Promise<Locator>;
}

export interface Journey {
  user: TestUser;
  /** All that offer the deed. */
  screens: [Screen, ...Screen[]];
  calls: RegExp;
  /** The deed's own words for its success. */
  success: string | RegExp;
  timesDone(): Promise<number>;
  /** What happens before the user is back. */
  meanwhile?(): Promise<unknown>;
  /** No screen offers it again: the number is theirs, or the room has closed. */
  isOver?: boolean;
}

/** From the fields of a transfer's dialog to the button that sends it. */
async function typeCode(page: Page) {
  await button(page, "Next").click();
  await page.getByLabel("Confirmation code").fill(await page.getByRole("status").innerText());
  return button(page, "Confirm");
}

/** A viewer of a live room who gives its host 10 Quon. */
async function arrangeTip() {
  const [user, host] = await Promise.all([createUserWithQuon(100), createUser()]);
  const room = await openLiveRoom(host);
  const inRoom: Screen = {
    path: `/home/live/${room.id}`,
    async prepare(page) {
      await button(page, "打赏主播").click();
      return button(page, "10 Quon");
    },
  };
  const deed: Journey = {
    user,
    screens: [inRoom],
    calls: /livestream-tip/,
    success: "已打赏 10 Quon",
    timesDone: async () => (100 - (await balanceOf(user))) / 10,
  };
  return { deed, room };
}

export const JOURNEYS: Record<string, () => Promise<Journey>> = {
  async transfer() {
    const [user, friend] = await Promise.all([createUserWithQuon(100), createUser()]);
    const onPage: Screen = {
      path: "/home/wallet/transfer",
      async prepare(page) {
        await page.getByLabel("Recipient Zumi number").fill(friend.zumiNumber);
        await button(page, "Verify").click();
        await page.getByLabel("Amount (Quon)").fill("10");
        return button(page, "Confirm transfer");
      },
    };
    const onCard: Screen = {
      path: "/home/wallet",
      openScreen: (page) => button(mainWallet(page), "Transfer").click(),
      async prepare(page) {
        await page.getByLabel("Recipient Zumi number").fill(friend.zumiNumber);
        await page.getByLabel("Amount (Quon)").fill("10");
        return typeCode(page);
      },
    };
    const inChat: Screen = {
      path: `/chat/${await createDirectChat(user, friend)}`,
      async openScreen(page) {
        await button(page, "More").last().click();
        await button(page, "Transfer").click();
      },
      async prepare(page) {
        await page.getByLabel("Amount (Quon)").fill("10");
        return typeCode(page);
      },
    };
    return {
      user,
      screens: [onPage, onCard, inChat],
      calls: /transfer_quon_atomic|myai-action-confirm/,
      success: /sent 10 Quon/i,
      timesDone: async () => (100 - (await balanceOf(user))) / 10,
    };
  },
  async "top-up of the AI wallet"() {
    const user = await createUserWithQuon(50);
    await signContract(user);
    const opensWith = (path: string, name: string): Screen => ({
      path,
      async prepare(page) {
        await button(page, name).click();
        const dialog = page.getByRole("dialog", { name: "Top up AI wallet" });
        await button(dialog, "10").click();
        return button(dialog, "Confirm");
      },
    });
    return {
      user,
      screens: [opensWith("/home/wallet", "Top up AI"), opensWith("/home/wallet/myai", "Top up AI wallet")],
      calls: /myai-transfer-to-ai/,
      success: "Transferred 10 Quon to AI wallet",
      timesDone: async () => (await balanceOf(user, "ai")) / 10,
    };
  },
  async purchase() {
    const [user, seller] = await Promise.all([createUserWithQuon(100), createSeller()]);
    return {
      user,
      screens: [
        {
          path: `/home/mall/${seller.productId}`,
          prepare: async (page) => button(page, "Buy now (10 Quon)"),
        },
      ],
      calls: /distribute_revenue_atomic/,
      success: "Purchase complete",
      timesDone: async () => (await orderStatuses(user)).filter((status) => status === "paid").length,
    };
  },
  async vote() {
    const [user, event] = await Promise.all([createUser(), createEvent()]);
    await enterContestant(event, 1);
    return {
      user,
      screens: [
        {
          path: `/pageant/${event.slug}/contestant/1`,
          async prepare(page) {
            await page.getByRole("button", { name: "Vote for this Contestant" }).click();
            return button(page, "Cast free vote");
          },
        },
      ],
      calls: /rest\/v1\/votes/,
      success: "1 free vote cast",
      timesDone: async () => (await sql`select from votes where voter_id = ${user.id}`).length,
    };
  },
  async "vote in the arena"() {
    const [user, host] = await Promise.all([createUser(), createUser()]);
    const [star, room] = await Promise.all([createContestant({ host }), openLiveRoom(host)]);
    const prepare = async (page: Page) => button(page, "Vote Free").or(button(page, "免费投票"));
    return {
      user,
      screens: [
        { path: ARENA, openScreen: (page) => openVoteSheet(page, star), prepare },
        { path: `/home/live/${room.id}`, openScreen: (page) => button(page, "为主播投票").click(), prepare },
      ],
      calls: /rest\/v1\/votes|arena-vote/,
      success: `${star.name} · 1 `,
      timesDone: async () => (await sql`select from votes where voter_id = ${user.id}`).length,
    };
  },
  async "vote paid by card"() {
    const [user, host] = await Promise.all([createUser(), createUser()]);
    const [star, room] = await Promise.all([createContestant({ host }), openLiveRoom(host)]);
    async function prepare(page: Page) {
      await page.getByRole("tab", { name: /Lucky|幸运/ }).click();
      await page.getByRole("textbox", { name: /Card number|卡号/ }).fill(GOOD_CARD);
      return button(page, /Enter Draw|并抽奖/);
    }
    return {
      user,
      screens: [
        { path: ARENA, openScreen: (page) => openVoteSheet(page, star), prepare },
        { path: `/home/live/${room.id}`, openScreen: (page) => button(page, "为主播投票").click(), prepare },
      ],
      calls: /confirm-vote-payment/,
      success: new RegExp(`Your vote for ${star.name}|${star.name} · 1 票`),
      timesDone: async () =>
        (await sql`select from private.vote_payments where voter_id = ${user.id} and vote_id is not null`)
          .length,
    };
  },
  tip: async () => (await arrangeTip()).deed,
  async "picture posted outside"() {
    const user = await createUser();
    const chatId = await createMyAIChat(user);
    let isDrawn = false;
    return {
      user,
      screens: [
        {
          path: `/home/messages/chat/${chatId}`,
          async openScreen(page) {
            if (!isDrawn) {
              await send(page, "Draw a picture");
              await page.getByRole("textbox", { name: /What to draw/ }).fill(user.id);
              await button(page, "Generate").click();
              isDrawn = true;
            }
            await button(page, "Publish / Share").click();
          },
          async prepare(page) {
            await button(page, "More platforms").click();
            await page.getByRole("checkbox", { name: "Facebook" }).check();
            return button(page, "Publish to 1");
          },
        },
      ],
      calls: /ayrshare-publish/,
      success: "Published to 1",
      timesDone: async () => (await socialPosts(sql, user.id)).length,
    };
  },
  async "tip to a host who has ended since"() {
    const { deed, room } = await arrangeTip();
    const meanwhile = () => sql`update live_rooms set status = 'ended' where id = ${room.id}`;
    return { ...deed, meanwhile, isOver: true };
  },
  async "number's purchase"() {
    const user = await createTrader({ usd: 200 });
    const { number, listingId } = await createListing(await createTrader(), 20);
    const inMarket: Screen = {
      path: `/home/apps/marketplace/secondary/${listingId}`,
      async prepare(page) {
        for (const _ of ["on the page", "in the sheet"]) await button(page, "Buy Now $21").click();
        return button(page, "Confirm $21");
      },
    };
    const onCard: Screen = {
      path: `/chat/${await createMyAIChat(user)}`,
      openScreen: (page) => send(page, `Buy ${number}`),
      async prepare(page) {
        for (const _ of ["on the card", "in the sheet"]) await button(page, "Buy Now $21").click();
        return button(page, "Confirm $21");
      },
    };
    return {
      user,
      screens: [inMarket, onCard],
      calls: /rodeve-transfer/,
      success: /is yours now|已归你所有/,
      timesDone: async () => (200 - (await usdOf(user)).balance) / 21,
      isOver: true,
    };
  },
  async "change of the benefit number"() {
    const user = await createTrader({ quon: 20, verified: true });
    const number = await giveNumber(user);
    return {
      user,
      screens: [
        {
          path: "/home/me/numbers",
          async prepare(page) {
            await button(page.getByRole("group", { name: `Zumi:${number}` }), "Set as Benefit").click();
            return button(page, "Confirm (10 Quon)");
          },
        },
      ],
      calls: /rodeve-swap-number/,
      success: /Benefit number switched/,
      timesDone: async () => (20 - (await balanceOf(user))) / 10,
      isOver: true,
    };
  },
  async "payout of a whole balance"() {
    // Rich enough to be among the hundred that are listed.
    const [user, recipient] = await Promise.all([createOperator(), createUserWithQuon(9_000_000)]);
    return {
      user,
      screens: [
        {
          path: "/home/admin/settlements",
          async prepare(page) {
            const row = page.getByRole("row").filter({ hasText: recipient.zumiNumber });
            await button(row, "Settle").click();
            return button(page, "Confirm settled");
          },
        },
      ],
      calls: /settle_business_payout/,
      success: "Settlement recorded",
      timesDone: async () =>
        (await sql`select from business_settlements where recipient_user_id = ${recipient.id}`).length,
      isOver: true,
    };
  },
  async "red packet's opening"() {
    const [friend, user] = await Promise.all([createUserWithQuon(8), createUser()]);
    const chatId = await createDirectChat(friend, user);
    await addMessage(chatId, friend, `🧧RP::${await sendQuon("redpacket", friend, user, 8)}`);
    return {
      user,
      screens: [
        {
          path: `/chat/${chatId}`,
          async prepare(page) {
            await button(page, "Good luck Tap to open").click();
            return button(page, "OPEN");
          },
        },
      ],
      calls: /wallet-claim-redpacket/,
      success: "Claimed 8 Quon",
      timesDone: async () => (await balanceOf(user)) / 8,
      isOver: true,
    };
  },
  async "last spin of the wheel"() {
    const user = await createUser();
    await user.client.rpc("spin_wheel").throwOnError();
    return {
      user,
      screens: [
        {
          path: ARENA,
          openScreen: (page) => button(page, /Lucky Spin/).click(),
          prepare: async (page) => button(page, /Spin!$/),
        },
      ],
      calls: /spin_wheel/,
      success: /^🎉 /,
      timesDone: async () => (await sql`select from spin_results where user_id = ${user.id}`).length - 1,
      isOver: true,
    };
  },
  async "feedback report"() {
    const user = await createUser();
    return {
      user,
      screens: [
        {
          path: "/home/feedback",
          async prepare(page) {
            await page.getByLabel("Title").fill("A typo");
            await page.getByLabel("Description").fill("It says teh.");
            return button(page, "Submit feedback");
          },
        },
      ],
      calls: /send_feedback_message/,
      success: /Submitted BUG#/,
      timesDone: async () => (await sql`select from chat_messages where sender_id = ${user.id}`).length,
    };
  },
};
