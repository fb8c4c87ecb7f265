export const texts = {
  title: { en: "Send to Zumi number", zh: "发到 Zumi 号" },
  contacts: { en: "Contacts", zh: "联系人" },
  byNumber: { en: "By number", zh: "输入号码 / 搜索" },
  noContacts: { en: "No contacts — try searching by Zumi number", zh: "没有联系人，试试通过 Zumi 号搜索" },
  friend: { en: "Friend", zh: "好友" },
  user: { en: "User", zh: "用户" },
  askToSend: (name: string) => ({ en: `Send the video to ${name}?`, zh: `将视频发送给 ${name}？` }),
  words: { en: "Words below the video", zh: "视频下方的文字" },
  send: { en: "Send", zh: "发送" },
  sentTo: (name: string) => ({ en: `Sent to ${name}`, zh: `已发送给 ${name}` }),
};
