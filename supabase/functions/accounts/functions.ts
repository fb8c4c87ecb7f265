import { checkVerificationStatus } from "./checkVerificationStatus.ts";
import { issueDevicePassword } from "./devicePassword.ts";
import { kycDocumentSubmit } from "./identity/documentSubmit.ts";
import { kycPhoneSendOtp, kycPhoneVerifyOtp } from "./identity/phoneCodes.ts";
import { resolveLoginIdentifier, sendResetLink } from "./loginIdentifiers.ts";
import { aiRecoverQuiz, aiRecoverVerify } from "./recovery/quiz.ts";
import { aiRecoverReset } from "./recovery/reset.ts";
import { registerUser } from "./registerUser.ts";

export const accountFunctions = [
  checkVerificationStatus,
  registerUser,
  issueDevicePassword,
  resolveLoginIdentifier,
  sendResetLink,
  aiRecoverQuiz,
  aiRecoverVerify,
  aiRecoverReset,
  kycPhoneSendOtp,
  kycPhoneVerifyOtp,
  kycDocumentSubmit,
];
