/**
 * Keeps recovery routes together, so links and back fallbacks agree.
 */
export const RECOVERY_PATHS = {
  hub: "/home/me/forgot",
  email: "/home/me/forgot/email",
  quiz: "/home/me/forgot/myai",
};
