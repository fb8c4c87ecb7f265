import { checkVerificationStatus } from "./checkVerificationStatus.ts";
import { kycDocumentSubmit } from "./identity/documentSubmit.ts";
import { kycPhoneSendOtp, kycPhoneVerifyOtp } from "./identity/phoneCodes.ts";
import { aiRecoverQuiz, aiRecoverVerify } from "./recovery/quiz.ts";
import { aiRecoverReset } from "./recovery/reset.ts";
import { registerUser } from "./registerUser.ts";
import { resolveLoginIdentifier } from "./resolveLoginIdentifier.ts";

export const accountFunctions = [
  checkVerificationStatus,
  registerUser,
  resolveLoginIdentifier,
  aiRecoverQuiz,
  aiRecoverVerify,
  aiRecoverReset,
  kycPhoneSendOtp,
  kycPhoneVerifyOtp,
  kycDocumentSubmit,
];
