export const texts = {
  openProfile: { en: "Open profile", zh: "查看资料" },
  picture: { en: "Picture", zh: "图片" },
};
