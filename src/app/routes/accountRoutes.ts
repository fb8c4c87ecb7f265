/*
 * Maps the addresses of signing up, recovery and identity checks to page loaders or redirects.
 */
import { comingSoon } from "./comingSoon";
import type { RouteTable } from "./routeEntry";

/**
 * The imports sit inside functions, so a page's code is fetched when asked for, not when this
 * table loads. Addresses beginning with `/auth` are let past the permissions page by
 * `isPermissionsPageDue`; moving them would end that.
 */
export const accountRoutes: RouteTable = {
  // Signing up and in
  "/register": () => import("@/accounts/register/RegisterPage"),
  "/login": () => import("@/accounts/login/LoginPage"),
  "/auth/callback": () => import("@/accounts/verification/AuthCallback"),
  "/auth/verified": () => import("@/accounts/verification/AuthVerifiedPage"),
  "/register/verify-email": { redirect: "/home" },
  "/verify-pending": { redirect: "/home" },

  // Recovery
  "/reset-password": comingSoon,
  "/home/me/forgot": comingSoon,
  "/home/me/forgot/email": comingSoon,
  "/home/me/forgot/myai": comingSoon,

  // Identity checks
  "/home/me/kyc": comingSoon,
  "/home/me/kyc/phone": comingSoon,
  "/home/me/kyc/biometric": comingSoon,
  "/home/me/kyc/document": comingSoon,
  "/home/me/kyc/advanced": comingSoon,
};
