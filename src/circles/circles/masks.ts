import { formatZumiNumber } from "@/core/identity/zumiNumber";
import type { CircleMember } from "./api";

const maskMemberNumber = (number: string) =>
  number.length < 6 ? number : `${number.slice(0, 4)}******${number.slice(-2)}`;

/** An owner sees the whole number only of those whom they invited themselves. */
export function shownNumber({
  circle_level,
  zumi_number,
}: Pick<CircleMember, "circle_level" | "zumi_number">) {
  return formatZumiNumber(circle_level === 1 ? zumi_number || "—" : maskMemberNumber(zumi_number ?? ""));
}

export const maskReferredId = (id: string) => (id.length <= 8 ? id : `${id.slice(0, 3)}****${id.slice(-4)}`);
