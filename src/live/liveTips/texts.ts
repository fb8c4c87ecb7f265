export const texts = {
  tipHost: { en: "Tip host", zh: "打赏主播" },
  title: { en: "Tip the host", zh: "给主播打赏" },
  split: (host: number | string, platform: number | string) => ({
    en: `Host receives ${host}%, platform ${platform}%`,
    zh: `主播将收到 ${host}%，平台收 ${platform}%`,
  }),
  balance: { en: "Balance: ", zh: "钱包余额：" },
  cancel: { en: "Cancel", zh: "取消" },
  tipped: (amount: number, host: string) => ({
    en: `Tipped ${amount} Quon to ${host}`,
    zh: `已打赏 ${amount} Quon 给 ${host}`,
  }),
  tryAgain: { en: "Tip failed, try again", zh: "打赏失败，请重试" },
  insufficient: { en: "Insufficient Quon balance", zh: "Quon 余额不足" },
  refused: (reason: string) => ({ en: `Tip failed: ${reason}`, zh: `打赏失败：${reason}` }),
};

export const tipRefusals = {
  room_not_live: { en: "This livestream has ended", zh: "直播已结束" },
  own_room: { en: "You cannot tip yourself", zh: "不能给自己打赏" },
};
