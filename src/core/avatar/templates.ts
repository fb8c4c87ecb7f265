/*
 * Holds the table of built-in avatars and finds the one that an `avatar_url` names. Such a value
 * is the prefix followed by a template's id, so a built-in avatar fits in the same column as a
 * picture's address. `UserAvatar` asks here first: a template is drawn by `TemplateAvatar`, and
 * null means that the value is treated as a picture. The table is constant, and its first row
 * doubles as the fallback, so the order of the rows matters.
 */
import type { Text } from "../language/text";

/** An `avatar_url` that begins so names a built-in avatar; any other is the address of a picture. */
export const AVATAR_TEMPLATE_PREFIX = "template:";

/**
 * One row of the table. `TemplateAvatar` draws from the colours and the emoji alone; the robot's
 * shape is the same for all templates.
 */
export interface AvatarTemplate {
  /**
   * Follows the prefix in an `avatar_url` and is compared exactly, including case. Once a value
   * with this id is stored, renaming or removing the row makes its user appear with the first
   * template instead. Ids must differ, since the search stops at the first match.
   */
  id: string;
  /**
   * Plays no part in the lookup or the drawing, so its wording can change without touching any
   * `avatar_url`.
   */
  name: Text;
  /**
   * A closed list: a row of a new kind does not compile until its category is added here. The
   * drawing does not depend on it.
   */
  category: "robot" | "animal" | "cartoon" | "pixel" | "space" | "crystal";
  /** Start and end of the disc's gradient. */
  colors: readonly [string, string];
  /** Colour of the glow and the eyes. */
  accentColor: string;
  /**
   * Not unique, so it cannot identify a template: the robot rows share one, and "neoncute" and
   * "starcore" both have the star.
   */
  emoji: string;
}

// biome-ignore format: a table reads best with one row per line
export const AVATAR_TEMPLATES: readonly [AvatarTemplate, ...AvatarTemplate[]] = [
  { id: "cyberx", name: { en: "CyberX", zh: "赛博X" }, category: "robot", colors: ["#C0C0C0", "#4A90D9"], accentColor: "#4A90D9", emoji: "🤖" },
  { id: "neonbot", name: { en: "NeonBot", zh: "霓虹机器人" }, category: "robot", colors: ["#2D2D3F", "#E040FB"], accentColor: "#E040FB", emoji: "🤖" },
  { id: "goldcore", name: { en: "GoldCore", zh: "金核" }, category: "robot", colors: ["#FFD700", "#FF8C00"], accentColor: "#FF8C00", emoji: "🤖" },
  { id: "icebot", name: { en: "IceBot", zh: "冰霜机器人" }, category: "robot", colors: ["#E0F7FA", "#80DEEA"], accentColor: "#4DD0E1", emoji: "🤖" },
  { id: "shadowdroid", name: { en: "ShadowDroid", zh: "暗影机器人" }, category: "robot", colors: ["#1A1A2E", "#E74C3C"], accentColor: "#E74C3C", emoji: "🤖" },
  { id: "foxai", name: { en: "FoxAI", zh: "狐狸AI" }, category: "animal", colors: ["#FF6B35", "#26C6DA"], accentColor: "#26C6DA", emoji: "🦊" },
  { id: "wolfnet", name: { en: "WolfNet", zh: "狼网" }, category: "animal", colors: ["#78909C", "#42A5F5"], accentColor: "#42A5F5", emoji: "🐺" },
  { id: "pandacore", name: { en: "PandaCore", zh: "熊猫核心" }, category: "animal", colors: ["#212121", "#CE93D8"], accentColor: "#CE93D8", emoji: "🐼" },
  { id: "eaglex", name: { en: "EagleX", zh: "鹰眼X" }, category: "animal", colors: ["#FFD700", "#90A4AE"], accentColor: "#FFD700", emoji: "🦅" },
  { id: "tigerbot", name: { en: "TigerBot", zh: "虎机器人" }, category: "animal", colors: ["#FF9800", "#00E676"], accentColor: "#00E676", emoji: "🐯" },
  { id: "bubblebot", name: { en: "BubbleBot", zh: "泡泡机器人" }, category: "cartoon", colors: ["#BBDEFB", "#90CAF9"], accentColor: "#64B5F6", emoji: "😊" },
  { id: "glowpal", name: { en: "GlowPal", zh: "发光伙伴" }, category: "cartoon", colors: ["#F8BBD0", "#F48FB1"], accentColor: "#EC407A", emoji: "💖" },
  { id: "neoncute", name: { en: "NeonCute", zh: "霓虹萌" }, category: "cartoon", colors: ["#B2DFDB", "#80CBC4"], accentColor: "#4DB6AC", emoji: "⭐" },
  { id: "cloudai", name: { en: "CloudAI", zh: "云AI" }, category: "cartoon", colors: ["#ECEFF1", "#CFD8DC"], accentColor: "#90A4AE", emoji: "☁️" },
  { id: "suncore", name: { en: "SunCore", zh: "日核" }, category: "cartoon", colors: ["#FFF9C4", "#FFE082"], accentColor: "#FFD54F", emoji: "☀️" },
  { id: "pixelace", name: { en: "PixelAce", zh: "像素王牌" }, category: "pixel", colors: ["#1565C0", "#E3F2FD"], accentColor: "#42A5F5", emoji: "🎮" },
  { id: "bithero", name: { en: "BitHero", zh: "位英雄" }, category: "pixel", colors: ["#C62828", "#FFD600"], accentColor: "#FFD600", emoji: "⚔️" },
  { id: "retrobot", name: { en: "RetroBot", zh: "复古机器人" }, category: "pixel", colors: ["#1B5E20", "#4CAF50"], accentColor: "#69F0AE", emoji: "🖥️" },
  { id: "pixelwitch", name: { en: "PixelWitch", zh: "像素女巫" }, category: "pixel", colors: ["#6A1B9A", "#CE93D8"], accentColor: "#EA80FC", emoji: "🧙" },
  { id: "neonpixel", name: { en: "NeonPixel", zh: "霓虹像素" }, category: "pixel", colors: ["#FF1744", "#00E5FF"], accentColor: "#76FF03", emoji: "🌈" },
  { id: "starcore", name: { en: "StarCore", zh: "星核" }, category: "space", colors: ["#0D47A1", "#1565C0"], accentColor: "#82B1FF", emoji: "⭐" },
  { id: "nebulamind", name: { en: "NebulaMind", zh: "星云之心" }, category: "space", colors: ["#7B1FA2", "#F06292"], accentColor: "#F48FB1", emoji: "🌌" },
  { id: "voidai", name: { en: "VoidAI", zh: "虚空AI" }, category: "space", colors: ["#000000", "#263238"], accentColor: "#ECEFF1", emoji: "🕳️" },
  { id: "aurorax", name: { en: "AuroraX", zh: "极光X" }, category: "space", colors: ["#00897B", "#26C6DA"], accentColor: "#64FFDA", emoji: "🌠" },
  { id: "cosmosbot", name: { en: "CosmosBot", zh: "宇宙机器人" }, category: "space", colors: ["#E65100", "#FFD600"], accentColor: "#FFAB40", emoji: "🔥" },
  { id: "crystalai", name: { en: "CrystalAI", zh: "水晶AI" }, category: "crystal", colors: ["#B3E5FC", "#4FC3F7"], accentColor: "#29B6F6", emoji: "💎" },
  { id: "prismbot", name: { en: "PrismBot", zh: "棱镜机器人" }, category: "crystal", colors: ["#FF7043", "#AB47BC"], accentColor: "#7E57C2", emoji: "🔮" },
  { id: "gemcore", name: { en: "GemCore", zh: "宝石核心" }, category: "crystal", colors: ["#2E7D32", "#66BB6A"], accentColor: "#A5D6A7", emoji: "💚" },
  { id: "diamondx", name: { en: "DiamondX", zh: "钻石X" }, category: "crystal", colors: ["#ECEFF1", "#B0BEC5"], accentColor: "#FFFFFF", emoji: "💠" },
  { id: "rubymind", name: { en: "RubyMind", zh: "红宝石之心" }, category: "crystal", colors: ["#B71C1C", "#E53935"], accentColor: "#FF8A80", emoji: "❤️" },
];

/** The template that an `avatar_url` names, or null if it names none. An unknown id gives the first. */
export function templateOfAvatar(avatarUrl: string | null | undefined): AvatarTemplate | null {
  // Null, undefined, an empty string and an ordinary picture address all end here. The test heeds
  // case, so "Template:foxai" counts as a picture too.
  if (!avatarUrl?.startsWith(AVATAR_TEMPLATE_PREFIX)) return null;
  // "template:foxai" loses its first 9 characters and leaves "foxai". The bare prefix leaves an
  // empty id, which no row has.
  const id = avatarUrl.slice(AVATAR_TEMPLATE_PREFIX.length);
  // "template:foxai" finds the fox, while an id without a row, such as "template:none", gives
  // "cyberx". A value with the prefix therefore never reaches the caller as null, which would have
  // it taken for a picture's address. The table's type demands at least one row, so the fallback
  // exists. Putting another row first changes the picture of those whose id is unknown.
  return AVATAR_TEMPLATES.find((template) => template.id === id) ?? AVATAR_TEMPLATES[0];
}
