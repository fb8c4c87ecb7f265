import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { isNative } from "@/platform/native/bridge";
import { mailedPage, VERIFIED_PATH } from "../verification/api";
import { noteSending } from "../verification/sentCodes";
import { pendingInviteCode } from "./inviteCode";
import type { ContactKind } from "./signupRules";

interface SignupMetadata {
  display_name?: string;
  signup_method?: "biometric";
  recovery_contact?: string;
  recovery_contact_type?: ContactKind;
  password_set_by_user?: boolean;
  signup_key?: string;
}

interface RegisterUserRequest {
  userId: string;
  phone: string;
  referralCode?: string;
  fingerprint?: string;
  guest_key?: string;
  signup_key?: string;
}

/** The mail may be opened in another browser, which knows nothing of the invitation. */
const invitation = () => ({ invite_code: pendingInviteCode() || undefined });

/** `taken`: the address has an account. A backend says so with an error, or with a made-up user without identities. */
export async function signUp(email: string, password: string, metadata: SignupMetadata) {
  const emailRedirectTo = mailedPage(VERIFIED_PATH, email);
  const { data, error } = await supabase.auth.signUp({
    email,
    password,
    options: { emailRedirectTo, data: { ...metadata, ...invitation() } },
  });
  const taken = error
    ? error.code === "user_already_exists" || error.code === "email_exists"
    : !data.session && !data.user?.email_confirmed_at && data.user?.identities?.length === 0;
  return { session: data.session, error, taken };
}

export function sendEmailCode(email: string) {
  const emailRedirectTo = mailedPage(isNative() ? VERIFIED_PATH : "/auth/callback", email);
  const options = { shouldCreateUser: true, emailRedirectTo, data: invitation() };
  return noteSending(email, supabase.auth.signInWithOtp({ email, options }));
}

export function refreshSession() {
  return supabase.auth.refreshSession();
}

/** The visitor waits for it before they can go on, and their account works without it. */
const LONGEST_REGISTRATION_MS = 10_000;

export function registerUser(request: RegisterUserRequest) {
  return callApi("register-user", request, { signal: AbortSignal.timeout(LONGEST_REGISTRATION_MS) });
}
