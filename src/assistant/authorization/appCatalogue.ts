interface AppCatalogEntry {
  cn: string;
  en: string;
  icon: string;
}

const APP_CATALOGUE = new Map<string, AppCatalogEntry>([
  ["apps:stock", { cn: "股票交易", en: "Stock Trading", icon: "📈" }],
  ["apps:crypto", { cn: "加密货币", en: "Crypto", icon: "₿" }],
  ["apps:shop", { cn: "电商购物", en: "E-commerce", icon: "🛒" }],
  ["apps:travel", { cn: "出行预订", en: "Travel", icon: "✈️" }],
  ["apps:takeaway", { cn: "外卖", en: "Takeaway", icon: "🍔" }],
  ["apps:ride", { cn: "打车", en: "Ride", icon: "🚗" }],
  ["apps:service", { cn: "生活服务", en: "Services", icon: "🛠️" }],
  ["apps:digital", { cn: "数字订阅", en: "Digital", icon: "💳" }],
  ["apps:ticket", { cn: "票务娱乐", en: "Tickets", icon: "🎫" }],
  ["apps:edu", { cn: "教育课程", en: "Education", icon: "🎓" }],
]);

const HIGH_RISK_APPS = ["apps:stock", "apps:crypto"];

export function appCatalogEntry(appId: string): AppCatalogEntry {
  return APP_CATALOGUE.get(appId) ?? { cn: appId, en: appId, icon: "📱" };
}

export const isHighRiskApp = (appId: string) => HIGH_RISK_APPS.includes(appId);
