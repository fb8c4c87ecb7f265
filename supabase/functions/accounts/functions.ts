import { checkVerificationStatus } from "./checkVerificationStatus.ts";
import { registerUser } from "./registerUser.ts";
import { resolveLoginIdentifier } from "./resolveLoginIdentifier.ts";

export const accountFunctions = [checkVerificationStatus, registerUser, resolveLoginIdentifier];
