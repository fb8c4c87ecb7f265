export const texts = {
  title: { en: "User agreements", zh: "用户协议" },
  inForce: { en: "In force", zh: "当前生效" },
  noneInForce: { en: "No agreement is in force", zh: "暂无生效协议" },
  signed: { en: "Signed by me", zh: "我已签署" },
  noneSigned: { en: "You have not signed any agreement", zh: "你还没有签署任何协议" },
};
