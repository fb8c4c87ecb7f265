import type { Row } from "@/core/backend/client";
import { regionalIndicatorFlag } from "@/core/identity/countries";

/** Who a contestant is as a user is not for visitors. */
export type Contestant = Omit<Row<"contestants">, "user_id">;

export type Contest = Pick<Row<"contests">, "id" | "title_en" | "title_cn" | "end_at">;

const COUNTRY_FLAG_EMOJI: Record<string, string> = Object.fromEntries(
  "CO JP NG RU CN US BR FR KR TH IN".split(" ").map((code) => [code, regionalIndicatorFlag(code)]),
);

/** The flag on the strip and in the rankings. */
export const cardFlag = (code: string) => COUNTRY_FLAG_EMOJI[code] ?? "🏳️";

/** Gold, silver and bronze; nothing from the fourth place on. */
export const medalColours = (rank: number) =>
  ["bg-amber-400 text-black", "bg-slate-300 text-black", "bg-orange-800 text-white"][rank - 1];
