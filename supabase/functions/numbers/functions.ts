import { manageInheritance, manageLoan, manageSubgrant, requestPurchase } from "./arrangements.ts";
import { listAuctions, placeBid } from "./auctions.ts";
import { listForSale, renewHoldingFee, swapNumber, unlist } from "./holdings.ts";
import {
  buyFirstHand,
  buyNumber,
  buyThroughAssistant,
  openSpecialTopUp,
  transferNumber,
} from "./purchases.ts";
import { quoteNumber, valueNumber } from "./quotes.ts";

export const numberFunctions = [
  valueNumber,
  quoteNumber,
  buyNumber,
  transferNumber,
  buyFirstHand,
  buyThroughAssistant,
  openSpecialTopUp,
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
