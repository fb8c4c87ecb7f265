/** What several of the mall's screens say. */
export const mallTexts = {
  pleaseLogIn: { en: "Please log in", zh: "请先登录" },
  backToMall: { en: "Back to Mall", zh: "返回商城" },
  cancel: { en: "Cancel", zh: "取消" },
};
