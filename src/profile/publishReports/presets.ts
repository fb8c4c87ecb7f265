import { BellOff, CalendarClock, Leaf, Zap } from "lucide-react";

/** A node is a unit after publishing and a count: "W2" is two weeks. The backend reports at the stored nodes. */
export const PUBLISH_REPORT_PRESETS = [
  { id: "default", icon: CalendarClock, en: "Default", zh: "默认", nodes: ["D2", "W1", "M1", "Q1", "Y1"] },
  { id: "high", icon: Zap, en: "High frequency", zh: "高频", nodes: ["D1", "D3", "W1", "W2", "M1"] },
  { id: "low", icon: Leaf, en: "Low frequency", zh: "低频", nodes: ["W1", "M1", "Y1"] },
  { id: "off", icon: BellOff, en: "Off", zh: "关闭", nodes: [] },
];

export type Preset = (typeof PUBLISH_REPORT_PRESETS)[number];

export const describeNodes = (nodes: string[]) =>
  nodes.map((node) => `${node[0]}+${node.slice(1)}`).join(" / ");
