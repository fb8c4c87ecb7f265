interface EffectOption {
  id: string;
  name: string;
  nameCn: string;
  /** Only a label: nothing is sold here, so an option with a price is locked. */
  price: string | null;
}

export interface HaloOption extends EffectOption {
  color: string;
  animation: "pulse" | "spin" | null;
}

// biome-ignore format: a table reads best with one row per line
export const HALOS: readonly [HaloOption, ...HaloOption[]] = [
  { id: "green-pulse", name: "Green Pulse", nameCn: "绿色脉冲", color: "#22c55e", animation: "pulse", price: null },
  { id: "white-static", name: "White Static", nameCn: "白色静态", color: "#ffffff", animation: null, price: null },
  { id: "grey-static", name: "Grey Static", nameCn: "灰色静态", color: "#6b7280", animation: null, price: null },
  { id: "blue-flow", name: "Blue Flow", nameCn: "蓝色流动", color: "#3b82f6", animation: "pulse", price: "$0.99" },
  { id: "purple-spin", name: "Purple Spin", nameCn: "紫色旋转", color: "#8b5cf6", animation: "spin", price: "$0.99" },
  { id: "red-flame", name: "Red Flame", nameCn: "红色火焰", color: "#ef4444", animation: "pulse", price: "$1.99" },
  { id: "rainbow", name: "Rainbow", nameCn: "彩虹", color: "#ec4899", animation: "pulse", price: "$1.99" },
  { id: "lightning", name: "Lightning", nameCn: "闪电", color: "#f59e0b", animation: "pulse", price: "$1.99" },
  { id: "gold-crown", name: "Gold Crown", nameCn: "金冠", color: "#fbbf24", animation: "pulse", price: "VIP" },
  { id: "star-burst", name: "Star Burst", nameCn: "星爆", color: "#06b6d4", animation: "pulse", price: "$2.99" },
  { id: "dragon-flame", name: "Dragon Flame", nameCn: "龙焰", color: "#dc2626", animation: "pulse", price: "$2.99" },
];

export const EFFECTS: readonly [EffectOption, ...EffectOption[]] = [
  { id: "none", name: "None (Static)", nameCn: "无（静态）", price: null },
  { id: "breathing", name: "Breathing Glow", nameCn: "呼吸发光", price: "$0.99" },
  { id: "particle", name: "Particle Scatter", nameCn: "粒子散射", price: "$1.99" },
  { id: "hologram", name: "Hologram Scan", nameCn: "全息扫描", price: "$1.99" },
  { id: "energy", name: "Energy Wave", nameCn: "能量波", price: "$2.99" },
];
