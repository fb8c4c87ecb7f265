/** Whose things a panel shows: the signed-in user's own, or those of the enterprise account they administer. */
export interface AdminPanelScope {
  tier: "personal" | "enterprise";
  accountId: string;
}

export interface PanelProps {
  scope: AdminPanelScope;
}
