export const texts = {
  openProfile: { en: "Open profile", zh: "查看资料" },
  you: { en: "You", zh: "你" },
  says: (name: string) => ({ en: `${name}:`, zh: `${name}：` }),
  sending: { en: "Sending…", zh: "发送中…" },
  picture: { en: "Picture", zh: "图片" },
  openOriginal: { en: "Open original", zh: "查看原图" },
  outsidePicture: { en: "Open external picture", zh: "打开站外图片" },
};
