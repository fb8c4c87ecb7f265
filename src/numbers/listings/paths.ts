export const MARKET_PATH = "/home/apps/marketplace";
export const SECONDARY_PATH = `${MARKET_PATH}/secondary`;
export const AUCTIONS_PATH = `${MARKET_PATH}/auctions`;
export const MY_NUMBERS_PATH = "/home/me/numbers";

export const listingPath = (id: string) => `${SECONDARY_PATH}/${id}`;
export const auctionPath = (id: string) => `${MARKET_PATH}/auction/${id}`;

/** The list, which says so if no auction of this number is running. */
export const auctionsOfPath = (number: string) => `${AUCTIONS_PATH}?number=${number}`;

/** Opens the market with the purchase sheet of one of the platform's numbers. */
export const mintPath = (number: string) => `${MARKET_PATH}?mint=${number}`;
