import { acceptAgreement, fetchAgreement } from "./agreements.ts";
import { exportHistory } from "./exportHistory.ts";
import {
  confirmPaymentSession,
  createPaymentSession,
  paymentNotification,
  settleExpiredCheckouts,
} from "./purchases.ts";
import { claimRedPacket, confirmAction, prepareAction, transferToAi } from "./transfers.ts";

export const walletFunctions = [
  prepareAction,
  confirmAction,
  claimRedPacket,
  transferToAi,
  createPaymentSession,
  confirmPaymentSession,
  paymentNotification,
  settleExpiredCheckouts,
  exportHistory,
  fetchAgreement,
  acceptAgreement,
];
