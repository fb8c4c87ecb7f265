import { manageInheritance, manageLoan, manageSubgrant, requestPurchase } from "./arrangements.ts";
import { listAuctions, placeBid } from "./auctions.ts";
import { listForSale, renewHoldingFee, swapNumber, unlist } from "./holdings.ts";
import { buyFirstHand, buyNumber, buyThroughAssistant, transferNumber } from "./purchases.ts";
import { quoteNumber, valueNumber } from "./quotes.ts";
import { openSpecialTopUp, refundNumberTopUps } from "./topUps.ts";

export const numberFunctions = [
  valueNumber,
  quoteNumber,
  buyNumber,
  transferNumber,
  buyFirstHand,
  buyThroughAssistant,
  openSpecialTopUp,
  refundNumberTopUps,
  listForSale,
  unlist,
  swapNumber,
  renewHoldingFee,
  listAuctions,
  placeBid,
  requestPurchase,
  manageInheritance,
  manageSubgrant,
  manageLoan,
];
