/*
 * Holds the catalogue of business modules and derives the state of each from an enterprise's
 * request rows. The catalogue drives the result: modulesOf returns one entry per option, in
 * catalogue order, so an option without requests still appears and a row whose module_type matches
 * no key is ignored.
 */
import { Plane, Store, Utensils, Wrench } from "lucide-react";

/** What an enterprise can ask for. The arena is not among them: every enterprise has it. */
export const BUSINESS_MODULE_OPTIONS = [
  {
    key: "food_delivery",
    icon: Utensils,
    emoji: "🍱",
    tab: { en: "Delivery", zh: "外卖" },
    name: { en: "Food Delivery", zh: "外卖业务" },
    description: { en: "Restaurants, orders & couriers", zh: "上架餐厅、订单与骑手管理" },
  },
  {
    key: "flight",
    icon: Plane,
    emoji: "✈️",
    tab: { en: "Flight", zh: "机票" },
    name: { en: "Flight", zh: "机票业务" },
    description: { en: "Ticketing & agent sales", zh: "票务对接与代理销售" },
  },
  {
    key: "mall",
    icon: Store,
    emoji: "🛍️",
    tab: { en: "Mall", zh: "商城" },
    name: { en: "Mall", zh: "商城业务" },
    description: { en: "Physical & digital goods", zh: "实物商品 / 数字商品上架" },
  },
  {
    key: "services",
    icon: Wrench,
    emoji: "🛠️",
    tab: { en: "Services", zh: "服务" },
    name: { en: "Services", zh: "服务业务" },
    description: { en: "Local services & redemption", zh: "本地生活服务与到店核销" },
  },
];

/**
 * The state is worked out by modulesOf and has its own vocabulary, separate from the status column
 * of the request rows.
 */
export type BusinessModule = (typeof BUSINESS_MODULE_OPTIONS)[number] & {
  state: "enabled" | "pending" | "off";
};

/** A module may have been requested several times; one approval is enough. */
export function modulesOf(requests: { module_type: string; status: string }[]): BusinessModule[] {
  return BUSINESS_MODULE_OPTIONS.map((option) => {
    const statuses = requests
      .filter(({ module_type }) => module_type === option.key)
      .map(({ status }) => status);
    // Approval is tested first, so rows with pending_approval and active together give enabled.
    // With pending_approval alone the state is pending; with no rows, or only other statuses, it
    // is off.
    if (statuses.includes("active")) return { ...option, state: "enabled" };
    return { ...option, state: statuses.includes("pending_approval") ? "pending" : "off" };
  });
}
