/**
 * Holds the English and Chinese wording for red packets and transfer cards, as pairs that `t` or
 * `pickText` turns into one string. A second table words the refusals of a claim.
 */
export const texts = {
  redPacket: { en: "Red Packet", zh: "恭喜发财" },
  bestWishes: { en: "Best wishes!", zh: "恭喜发财" },
  tapToOpen: { en: "Tap to open", zh: "点击领取" },
  claimed: { en: "Claimed", zh: "已领取" },
  expired: { en: "Expired · refunded", zh: "已过期 · 已退回" },

  open: { en: "OPEN", zh: "开" },
  added: { en: "Added to your main wallet", zh: "已存入你的主钱包" },
  alreadyClaimed: { en: "Already claimed", zh: "已被领取" },
  refunded: { en: "Packet expired; refunded to sender", zh: "红包已过期,金额已退回发送方" },
  waiting: { en: "Waiting to be claimed...", zh: "等待对方领取..." },
  notRead: { en: "Could not load. Close it and try again.", zh: "加载失败，请关闭后重试" },
  notForYou: { en: "Not for you", zh: "这个红包不是给你的" },
  claimFailed: { en: "Claim failed", zh: "领取失败" },
  // A function because the number sits inside the sentence: 8 gives "Claimed 8 Quon". Its result
  // is a pair like the others, so it goes through `t` as well.
  claimedAmount: (amount: number) => ({ en: `Claimed ${amount} Quon`, zh: `已领取 ${amount} Quon` }),

  losePacketQuestion: { en: "Give up a red packet?", zh: "放弃未领取的红包？" },
  losesPacket: {
    en: "You have not opened a red packet in this chat. It will go back to its sender.",
    zh: "此聊天中有红包尚未领取，继续后将退回给对方。",
  },

  youSent: { en: "You sent", zh: "已转账" },
  youReceived: { en: "You received", zh: "收到转账" },
};

/**
 * `useRedPacket` hands this table to `useDeed` as `refusals`. The keys are identifiers, not
 * wording, so they must stay as they are when a text changes.
 */
export const claimRefusals = {
  not_your_red_packet: { en: "This packet is not for you", zh: "这个红包不是给你的" },
  expired_refunded: { en: "Packet expired; refunded to sender", zh: "红包已过期,金额已退回发送方" },
  packet_on_hold: {
    en: "This packet cannot be opened for now. Please try again later",
    zh: "该红包暂时无法领取，请稍后再试",
  },
};
