import { expect, test } from "vitest";
import { withNews } from "./auctionNews";

const bid = (id: string, status: string) => ({ id, bidder_label: id, bid_amount_usd: 105, status });
const known = { bid_count: 2, bids: [bid("b", "active"), bid("a", "outbid")] };

test.each([
  ["a bid outbids the last one", 3, bid("c", "active"), ["c active", "b outbid", "a outbid"]],
  ["the winner is told", 2, bid("b", "won"), ["b won", "a outbid"]],
  ["news that is older than the last read changes nothing", 1, bid("a", "active"), ["b active", "a outbid"]],
  ["after a bid whose news was lost, the auction must be read", 4, bid("d", "active"), undefined],
])("%s", (_, bid_count, last_bid, bids) => {
  const news = withNews(known, { bid_count, last_bid });
  expect(news?.bids.map(({ id, status }) => `${id} ${status}`)).toEqual(bids);
});
