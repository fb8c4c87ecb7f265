import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { HUES } from "@/numbers/listings/grades";
import { auctionPath, listingPath, mintPath } from "@/numbers/listings/paths";
import type { Hit } from "./hits";

type Source = { badge: string; hue: string; action: string } & (
  | { path: (hit: Hit) => string }
  // Not open yet: the card only notes the wish.
  | { hint: (hit: Hit) => string; recorded: (number: string) => string }
);

function reasonText({ zumi_number, tier_level, reject_reason }: Hit): string | undefined {
  const number = formatZumiNumber(zumi_number);
  const reasons: Partial<Record<string, string>> = {
    phase_not_opened: `${number} 所在号段尚未开放（当前 Phase 1 开放 21150000000 - 21999999999 的号）。建议改选该范围内的号。`,
    legacy_211_reserved: `${number} 在老账号迁移保留区（21100000000-21149999999）。建议改选 ≥21150000000 的号，例如 21150088000、21188888000。`,
    in_reserved_pool: `${number} 在平台保留池中，将走拍卖流程。`,
    in_auction: `${number} 正在拍卖中，请前往拍卖页出价。`,
    already_owned: `${number} 已被持有，无法一手生成。`,
    tier_requires_auction: `${number} 评分较高（L${tier_level ?? "?"}），需走拍卖流程。「拍卖申请」即将开放。`,
  };
  return reasons[reject_reason ?? ""];
}

const fromPlatform = (hit: Hit) => mintPath(hit.zumi_number);

export const MARKET_SEARCH_SOURCES: Record<Hit["source"], Source> = {
  user_transfer: { badge: "🔁 二手", hue: HUES.blue, action: "立即购买", path: (hit) => listingPath(hit.id) },
  platform: { badge: "🏛️ 平台直售", hue: HUES.green, action: "立即购买", path: fromPlatform },
  auction: { badge: "🔨 拍卖中", hue: HUES.orange, action: "出价", path: (hit) => auctionPath(hit.id) },
  owned: {
    badge: "👤 别人持有",
    hue: HUES.violet,
    action: "加入候补",
    hint: () => "「发邀请购买」即将开放，您可在开放后向持有人发起报价邀请。",
    recorded: (number) => `✅ 已记录您对 ${number} 的购买意向，开放后第一时间通知您。`,
  },
  first_hand: { badge: "✨ 未发行 · 可一手生成", hue: HUES.green, action: "一手购买", path: fromPlatform },
  first_hand_blocked: {
    badge: "🔨 需走拍卖",
    hue: HUES.orange,
    action: "加入拍卖候补",
    hint: (hit) => reasonText(hit) ?? "评分较高，需走拍卖流程。「拍卖申请」即将开放。",
    recorded: (number) => `✅ 已加入 ${number} 拍卖候补，「拍卖申请」开放后通知您。`,
  },
  out_of_range: {
    badge: "⚠️ 暂不可一手生成",
    hue: HUES.muted,
    action: "加入候补",
    hint: (hit) => reasonText(hit) ?? "当前不可一手生成。建议改选 21150000000 - 21999999999 的号。",
    recorded: () => "✅ 已记录，开放后通知您。",
  },
};

export const isOpen = (hit: Hit) => "path" in MARKET_SEARCH_SOURCES[hit.source];
