import { adminAuthVerify } from "./authVerify.ts";
import { adminConfigUpdate } from "./configUpdate.ts";

export const adminFunctions = [adminAuthVerify, adminConfigUpdate];
