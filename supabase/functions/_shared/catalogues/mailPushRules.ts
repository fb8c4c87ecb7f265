/** Which mails Letterloom announces to a user who has saved no preferences. */
export const DEFAULT_PUSH_RULES = {
  daily_limit: 20,
  active_hours_start: "08:00:00",
  active_hours_end: "22:00:00",
  priority_threshold: "informational",
  weekend_mode: false,
  type_filters: ["business", "privacy", "emotional"],
};
