/*
 * Builds the shared starting state for randomised wallet runs and hands it over as plain ids and
 * numbers. createPlayers makes one fully set-up seller per price; setStage calls it, adds money, a
 * referral chain, number listings and auctions, and returns what operations and later checks look
 * up. User objects stay inside setStage, so the stage carries only their ids.
 */
import { sql } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import { acceptPurchaseTerms } from "../../../local-backend/testing/features/checkout.ts";
import { bindReferrer } from "../../../local-backend/testing/features/circles.ts";
import { openLiveRoom } from "../../../local-backend/testing/features/live.ts";
import { createSeller } from "../../../local-backend/testing/features/mall.ts";
import { fund, signContract } from "../../../local-backend/testing/features/money.ts";
import { createAuction, createListing } from "../../../local-backend/testing/features/numbers.ts";
import { createEvent, enterContestant } from "../../../local-backend/testing/features/pageants.ts";
import { passIdentityCheck } from "../../../local-backend/testing/users.ts";

const PRICES = [1, 3.3333, 9, 24.5, 41.0007, 60];
const NUMBERS_EACH = 8;
export const AUCTIONS = 12;

/** One user for each price, who sells a product for it, broadcasts, stands in a pageant and lets My AI spend. */
export async function createPlayers(prices: readonly number[]) {
  const users = await Promise.all(prices.map((price_quon) => createSeller({ price_quon })));
  await Promise.all(
    users.flatMap((user) => [signContract(user), acceptPurchaseTerms(user), passIdentityCheck(user)]),
  );
  const userIds = users.map(({ id }) => id);
  // One statement gives each player a row: unnest turns the id array into rows, all with the same
  // caps.
  await sql`
    insert into ai_authorizations (user_id, scope_apps, per_call_cap_quon, daily_cap_quon, monthly_cap_quon)
    select id, '{*}', 100, 10000, 10000 from unnest(${userIds}::uuid[]) as id`;
  const rooms = await Promise.all(users.map(openLiveRoom));
  const pageant = await createEvent({ organizer_user_id: users[0]?.id });
  // Entry numbers start at 1, hence place + 1.
  const contestants = await Promise.all(
    users.map((user, place) => enterContestant(pageant, place + 1, user)),
  );
  return {
    users,
    userIds,
    roomIds: rooms.map(({ id }) => id),
    contestantIds: contestants.map(({ id }) => id),
  };
}

/** Players who refer one another, with numbers on sale. */
export async function setStage() {
  const { users, ...players } = await createPlayers(PRICES);
  await Promise.all(users.flatMap((user) => [fund(user, 150), fund(user, 400, "USD")]));
  const numbers: string[] = [];
  for (const [place, user] of users.entries()) {
    // The first player has no predecessor, so users[-1] falls back to the player itself; each
    // later one is referred by the player before.
    await bindReferrer(user, users[place - 1] ?? user);
    // Awaited one by one, so numbers stays grouped by owner: indexes 0 to 7 belong to the first
    // player, 8 to 15 to the second. The auctions below count on this.
    for (let count = 0; count < NUMBERS_EACH; count++) numbers.push((await createListing(user, 12)).number);
  }

  // Half of them sell a user's number, the others the platform's.
  const terms = { starting_price_usd: 20, current_price_usd: 20, deposit_required_usd: 15 };
  // Even places 0, 2 … 10 take indexes 0, 8 … 40, the first number of each of the six players. A
  // thirteenth auction would read index 48, past the 48 listings.
  const auctions = await Promise.all(
    Array.from({ length: AUCTIONS }, (_, place) =>
      createAuction(
        place % 2 ? terms : { ...terms, zumi_number: numbers[place * 4], initiated_by: "judicial" },
      ),
    ),
  );
  return {
    ...players,
    operatorId: (await createOperator()).id,
    auctionIds: auctions.map(({ id }) => id),
    numbers: [...new Set([...numbers, ...auctions.map(({ number }) => number)])],
  };
}

export type Stage = Awaited<ReturnType<typeof setStage>>;
