/**
 * Keeps the routes of the hub and its steps in one place.
 */
export const KYC_PATHS = {
  hub: "/home/me/kyc",
  biometric: "/home/me/kyc/biometric",
  phone: "/home/me/kyc/phone",
  document: "/home/me/kyc/document",
  advanced: "/home/me/kyc/advanced",
};
