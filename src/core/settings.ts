import { isNative } from "@/platform/native/bridge";

function optional(value: unknown): string | null {
  return typeof value === "string" && value !== "" ? value : null;
}

function required(name: string, value: unknown): string {
  const text = optional(value);
  if (text === null) throw new Error(`The build setting ${name} is missing; see .env.example.`);
  return text;
}

/** The build's settings, explained in .env.example. They reach every visitor, so none is a secret. */
export const settings = {
  backendUrl: required("VITE_SUPABASE_URL", import.meta.env.VITE_SUPABASE_URL).replace(/\/+$/, ""),
  publicApiKey: required("VITE_SUPABASE_ANON_KEY", import.meta.env.VITE_SUPABASE_ANON_KEY),
  appVersion: optional(import.meta.env.VITE_APP_VERSION) ?? "dev",
  wordmark: optional(import.meta.env.VITE_WORDMARK) ?? "Zumi.Chat",
  syntheticEmailDomain: optional(import.meta.env.VITE_SYNTHETIC_EMAIL_DOMAIN) ?? "biometric.zumi.invalid",
  phoneEmailDomain: optional(import.meta.env.VITE_PHONE_EMAIL_DOMAIN) ?? "phone.zumi.invalid",
  supportEmail: optional(import.meta.env.VITE_SUPPORT_EMAIL) ?? "support@zumi.example",
  ringtoneUrl: optional(import.meta.env.VITE_RINGTONE_URL) ?? "/ringtone.mp3",
  publisherName: optional(import.meta.env.VITE_PUBLISHER_NAME) ?? "Zumi",
  appPackageId: optional(import.meta.env.VITE_APP_PACKAGE_ID) ?? "chat.zumi.app",
  childSafetyEmail: optional(import.meta.env.VITE_CHILD_SAFETY_EMAIL) ?? "child-safety@zumi.example",
  childSafetyUpdatedOn: optional(import.meta.env.VITE_CHILD_SAFETY_UPDATED_ON) ?? "2026-12-26",
  appDownloadUrl: optional(import.meta.env.VITE_APP_DOWNLOAD_URL),
  cardPublishableKey: optional(import.meta.env.VITE_STRIPE_PUBLISHABLE_KEY),
  grandPrizePictureUrl: optional(import.meta.env.VITE_GRAND_PRIZE_PICTURE_URL),
  providerDeliveryHosts: optional(import.meta.env.VITE_PROVIDER_DELIVERY_HOSTS)?.match(/[^\s,]+/g) ?? [],
  socialPricingUrl: optional(import.meta.env.VITE_SOCIAL_PRICING_URL) ?? "https://www.ayrshare.com/pricing/",
  developerUserId: optional(import.meta.env.VITE_DEVELOPER_USER_ID),
  kycTestMode: import.meta.env.VITE_KYC_TEST_MODE === "true",
  kycTestCode: optional(import.meta.env.VITE_KYC_TEST_CODE) ?? "",
};

/**
 * The base of links that people share. The phone app's own origin means nothing to a browser, so its
 * builds need the setting.
 */
export const WEB_APP_ORIGIN =
  optional(import.meta.env.VITE_WEB_APP_ORIGIN)?.replace(/\/+$/, "") ?? globalThis.location?.origin ?? "";

/** The base of an address to which a mail or another site leads back, which on a phone opens in the browser. */
export const browserOrigin = () => (isNative() ? WEB_APP_ORIGIN : location.origin);
