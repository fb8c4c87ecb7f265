import { type Text, untranslated } from "@/core/language/text";

interface AppCatalogEntry extends Text {
  icon: string;
}

const APP_CATALOGUE = new Map<string, AppCatalogEntry>([
  ["apps:stock", { en: "Stock Trading", zh: "股票交易", icon: "📈" }],
  ["apps:crypto", { en: "Crypto", zh: "加密货币", icon: "₿" }],
  ["apps:shop", { en: "E-commerce", zh: "电商购物", icon: "🛒" }],
  ["apps:travel", { en: "Travel", zh: "出行预订", icon: "✈️" }],
  ["apps:takeaway", { en: "Takeaway", zh: "外卖", icon: "🍔" }],
  ["apps:ride", { en: "Ride", zh: "打车", icon: "🚗" }],
  ["apps:service", { en: "Services", zh: "生活服务", icon: "🛠️" }],
  ["apps:digital", { en: "Digital", zh: "数字订阅", icon: "💳" }],
  ["apps:ticket", { en: "Tickets", zh: "票务娱乐", icon: "🎫" }],
  ["apps:edu", { en: "Education", zh: "教育课程", icon: "🎓" }],
]);

const HIGH_RISK_APPS = ["apps:stock", "apps:crypto"];

export function appCatalogEntry(appId: string): AppCatalogEntry {
  return APP_CATALOGUE.get(appId) ?? { ...untranslated(appId), icon: "📱" };
}

export const isHighRiskApp = (appId: string) => HIGH_RISK_APPS.includes(appId);
