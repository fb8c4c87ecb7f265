import type { Settings } from "../../_shared/settings.ts";

/** In test mode one fixed code verifies any phone, and every document is approved. */
export const isTestMode = (settings: Settings) => settings.VITE_KYC_TEST_MODE === "true";
