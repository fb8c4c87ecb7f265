import { checkVerificationStatus } from "./checkVerificationStatus.ts";
import { exchangeSignInCode } from "./codes/keptCodes.ts";
import { sendSignInCode } from "./codes/sendSignInCode.ts";
import { issueDevicePassword } from "./devicePassword.ts";
import { kycDocumentSubmit } from "./identity/documentSubmit.ts";
import { kycPhoneSendOtp, kycPhoneVerifyOtp } from "./identity/phoneCodes.ts";
import { resolveLoginIdentifier, sendResetLink } from "./loginIdentifiers.ts";
import { aiRecoverQuiz, aiRecoverVerify } from "./recovery/quiz.ts";
import { aiRecoverReset } from "./recovery/reset.ts";
import { registerUser } from "./registerUser.ts";
import { openSecondSession } from "./secondSession.ts";

export const accountFunctions = [
  checkVerificationStatus,
  registerUser,
  issueDevicePassword,
  openSecondSession,
  resolveLoginIdentifier,
  sendSignInCode,
  exchangeSignInCode,
  sendResetLink,
  aiRecoverQuiz,
  aiRecoverVerify,
  aiRecoverReset,
  kycPhoneSendOtp,
  kycPhoneVerifyOtp,
  kycDocumentSubmit,
];
