export const CREATE_TAB_KEYS = ["moments", "video", "live", "blog", "product", "news"] as const;
export type CreateTabKey = (typeof CREATE_TAB_KEYS)[number];

export const createTabPath = (tab: string) => `/home/create?${new URLSearchParams({ tab })}`;
