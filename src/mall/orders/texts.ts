export const texts = {
  title: { en: "My Orders", zh: "我的订单" },
  none: { en: "No orders yet", zh: "还没有订单，去逛逛吧 ✨" },
  browse: { en: "Browse Mall", zh: "去商城" },
};
