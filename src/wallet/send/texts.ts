/*
 * Holds the wording for sending a transfer or a red packet, in English and Chinese. The general
 * texts serve both modes, a second set is looked up by the mode, and a third explains refusals by
 * their code.
 */
import { paymentRefusals } from "@/core/deeds/texts";
import { transferRefusals } from "../transfer/texts";

/**
 * The lengths and the five minutes are written out in the wording itself, so a change to
 * `CODE_LENGTH` or `LONGEST_TRANSFER_MESSAGE` has to be made here by hand too.
 */
export const texts = {
  available: { en: "Main wallet available", zh: "主钱包可用" },
  amount: { en: "Amount (Quon)", zh: "金额 (Quon)" },
  placeholder: { en: "Enter amount", zh: "输入金额" },
  message: { en: "Message (optional)", zh: "留言 (可选)" },
  recipientLabel: { en: "Recipient Zumi number", zh: "收款人 Zumi 号" },
  recipientPlaceholder: { en: "11-digit Zumi number", zh: "11 位 Zumi 号码" },
  invalidRecipient: { en: "Enter an 11-digit Zumi number", zh: "请输入 11 位 Zumi 号码" },
  invalidGivenRecipient: { en: "Invalid recipient Zumi number", zh: "对方 Zumi 号码无效" },
  cancel: { en: "Cancel", zh: "取消" },
  next: { en: "Next", zh: "下一步" },
  confirm: { en: "Confirm", zh: "确认发送" },
  back: { en: "Re-enter", zh: "重新输入" },
  invalid: { en: "Invalid amount", zh: "金额无效" },
  overBalance: { en: "Exceeds main wallet balance", zh: "超过主钱包余额" },
  msgTooLong: { en: "Message must be ≤ 50 chars", zh: "留言不能超过 50 字" },
  tokenDesc: {
    en: "Code generated. Valid 5 minutes. Copy the code below and type it back.",
    zh: "口令已生成,有效期 5 分钟。请抄写下方 6 位字符并填入。",
  },
  tokenLabel: { en: "Confirmation code", zh: "确认口令" },
  tokenPlaceholder: { en: "6 characters", zh: "6 位字符" },
  invalidToken: { en: "Enter the 6-char code", zh: "请输入 6 位口令" },
  // Built again as the countdown goes on: 299 gives "Code expires in 299s". At 0 the fields show
  // `expired` in its place.
  expiresIn: (seconds: number) => ({ en: `Code expires in ${seconds}s`, zh: `口令在 ${seconds}秒后过期` }),
  expired: { en: "Code expired, please retry", zh: "口令已过期,请返回重试" },
  failPrepare: { en: "Failed to generate code", zh: "口令生成失败" },
  failConfirm: { en: "Confirmation failed", zh: "确认失败" },
};

/**
 * The keys must match `TransferMode`, as the dialog and its fields look up their texts by the
 * mode. The descriptions carry the difference that matters to the user: a transfer arrives at
 * once, while a red packet has to be claimed and goes back if it is not.
 */
export const modeTexts = {
  transfer: {
    title: { en: "Send Transfer", zh: "发送转账" },
    description: {
      en: "Send Quon from your main wallet. Recipient receives instantly after confirmation.",
      zh: "从主钱包发送 Quon 给对方,确认后即时到账。",
    },
    messagePlaceholder: { en: "Note", zh: "说明" },
    // Takes the amount as a plain number, so 5 reads "Sent 5 Quon".
    success: (amount: number) => ({ en: `Sent ${amount} Quon`, zh: `已转账 ${amount} Quon` }),
  },
  redpacket: {
    title: { en: "Send Red Packet", zh: "发红包" },
    description: {
      en: "Red packet from main wallet. Recipient has 24h to claim; auto-refunds if expired.",
      zh: "从主钱包发红包,对方需在 24 小时内点击领取,过期自动退回。",
    },
    messagePlaceholder: { en: "Greeting", zh: "祝福语" },
    // Says "sent" and not "received", because the recipient has yet to claim the packet.
    success: (amount: number) => ({
      en: `Red packet sent (${amount} Quon)`,
      zh: `红包已发送 ${amount} Quon`,
    }),
  },
};

/**
 * Later entries win where a code occurs twice: the transfer texts replace the general payment
 * ones, and the two about the typed code replace either.
 */
export const refusals = {
  ...paymentRefusals,
  ...transferRefusals,
  invalid_code: { en: "The code is wrong or has been used", zh: "口令错误或已被使用" },
  code_expired: { en: "The code has expired", zh: "口令已过期" },
};
