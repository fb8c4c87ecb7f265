/*
 * Leads the addresses of signing up and in, account recovery and identity checks to their pages.
 * Each page stands behind an `import()` that runs only when its loader is called, so reading this
 * table fetches no page. The login entry is taken from `firstScreens`, which keeps one loader for
 * both tables.
 */
import { firstScreens } from "../firstScreens";
import type { RouteTable } from "../routeEntry";

/**
 * The two old verification addresses have no page and go on to "/home". Being redirects, they have
 * no code to fetch.
 */
export const accountsRoutes: RouteTable = {
  // Signing up and in
  "/register": () => import("@/accounts/register/RegisterPage"),
  "/login": firstScreens["/login"],
  "/auth/callback": () => import("@/accounts/verification/AuthCallback"),
  "/auth/verified": () => import("@/accounts/verification/AuthVerifiedPage"),
  "/register/verify-email": { redirect: "/home" },
  "/verify-pending": { redirect: "/home" },

  // Recovery
  "/reset-password": () => import("@/accounts/recovery/reset/ResetPasswordPage"),
  "/home/me/forgot": () => import("@/accounts/recovery/ForgotPasswordPage"),
  "/home/me/forgot/email": () => import("@/accounts/recovery/reset/ForgotPasswordEmailPage"),
  "/home/me/forgot/myai": () => import("@/accounts/recovery/quiz/ForgotPasswordMyAiPage"),

  // Identity checks
  "/home/me/kyc": () => import("@/accounts/identity/hub/KycHubPage"),
  "/home/me/kyc/phone": () => import("@/accounts/identity/phone/KycPhonePage"),
  "/home/me/kyc/biometric": () => import("@/accounts/identity/KycBiometricPage"),
  "/home/me/kyc/document": () => import("@/accounts/identity/document/KycDocumentPage"),
  "/home/me/kyc/advanced": () => import("@/accounts/identity/advanced/KycAdvancedPage"),
};
