import { DEFAULT_GROUP, PLATFORM_CONSOLE_GROUPS } from "./registry";

export const DEFAULT_TAB = "profit_splits";

/** The group and the tab that an address asks for, as far as they exist. */
export function openingTab(address: URLSearchParams) {
  const group = PLATFORM_CONSOLE_GROUPS.find(({ key }) => key === address.get("group")) ?? DEFAULT_GROUP;
  const tabOf = (wanted: string | null) => group.tabs.find(({ key }) => key === wanted);
  return { group, tab: tabOf(address.get("section")) ?? tabOf(DEFAULT_TAB) ?? group.tabs[0] };
}
