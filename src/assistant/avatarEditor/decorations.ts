/*
 * Holds the fixed tables of halos and motion effects that the avatar editor can offer. Both share
 * the id, bilingual name and price of `EffectOption`, and a halo adds its color and animation. A
 * null price marks an option that is open to use: three halos and the "none" effect have one.
 */
import type { Text } from "@/core/language/text";

/**
 * `price` is display text and not an amount: "gold-crown" has "VIP" where others have "$0.99", so
 * it cannot be parsed or summed.
 */
interface EffectOption {
  id: string;
  name: Text;
  /** Only a label: nothing is sold here, so an option with a price is locked. */
  price: string | null;
}

/**
 * A null `animation` means a halo that stands still, as in "white-static". It is independent of
 * the price: "green-pulse" moves and has none.
 */
export interface HaloOption extends EffectOption {
  color: string;
  animation: "pulse" | "spin" | null;
}

// biome-ignore format: a table reads best with one row per line
export const HALOS: readonly [HaloOption, ...HaloOption[]] = [
  { id: "green-pulse", name: { en: "Green Pulse", zh: "绿色脉冲" }, color: "#22c55e", animation: "pulse", price: null },
  { id: "white-static", name: { en: "White Static", zh: "白色静态" }, color: "#ffffff", animation: null, price: null },
  { id: "grey-static", name: { en: "Grey Static", zh: "灰色静态" }, color: "#6b7280", animation: null, price: null },
  { id: "blue-flow", name: { en: "Blue Flow", zh: "蓝色流动" }, color: "#3b82f6", animation: "pulse", price: "$0.99" },
  { id: "purple-spin", name: { en: "Purple Spin", zh: "紫色旋转" }, color: "#8b5cf6", animation: "spin", price: "$0.99" },
  { id: "red-flame", name: { en: "Red Flame", zh: "红色火焰" }, color: "#ef4444", animation: "pulse", price: "$1.99" },
  { id: "rainbow", name: { en: "Rainbow", zh: "彩虹" }, color: "#ec4899", animation: "pulse", price: "$1.99" },
  { id: "lightning", name: { en: "Lightning", zh: "闪电" }, color: "#f59e0b", animation: "pulse", price: "$1.99" },
  { id: "gold-crown", name: { en: "Gold Crown", zh: "金冠" }, color: "#fbbf24", animation: "pulse", price: "VIP" },
  { id: "star-burst", name: { en: "Star Burst", zh: "星爆" }, color: "#06b6d4", animation: "pulse", price: "$2.99" },
  { id: "dragon-flame", name: { en: "Dragon Flame", zh: "龙焰" }, color: "#dc2626", animation: "pulse", price: "$2.99" },
];

/**
 * The tuple type demands at least one row, so `EFFECTS[0]` is typed as an option and never as
 * undefined. That first row is the one without a price.
 */
export const EFFECTS: readonly [EffectOption, ...EffectOption[]] = [
  { id: "none", name: { en: "None (Static)", zh: "无（静态）" }, price: null },
  { id: "breathing", name: { en: "Breathing Glow", zh: "呼吸发光" }, price: "$0.99" },
  { id: "particle", name: { en: "Particle Scatter", zh: "粒子散射" }, price: "$1.99" },
  { id: "hologram", name: { en: "Hologram Scan", zh: "全息扫描" }, price: "$1.99" },
  { id: "energy", name: { en: "Energy Wave", zh: "能量波" }, price: "$2.99" },
];
