/**
 * Holds every way in which the auth routes say no, as one table from code to HTTP status and
 * default text. Routes throw a Refusal with a code, which also rolls back a transaction it passes
 * through, and startAuth's error handler calls toResponse. The wait named in this text is fixed
 * and has to match RESEND_AFTER in challenges.ts.
 */
const TOO_SOON = "For security purposes, you can only request this after 60 seconds.";

/** Codes and texts are those of a hosted project, because screens match on both. */
const refusals = {
  anonymous_provider_disabled: [422, "Anonymous sign-ins are disabled"],
  bad_jwt: [403, "invalid JWT: unable to parse or verify signature"],
  email_exists: [422, "A user with this email address has already been registered"],
  email_not_confirmed: [400, "Email not confirmed"],
  hook_timeout: [422, "Failed to reach hook within maximum time of 5.000000 seconds"],
  invalid_credentials: [400, "Invalid login credentials"],
  no_authorization: [401, "This endpoint requires a valid Bearer token"],
  not_admin: [403, "User not allowed"],
  otp_disabled: [422, "Signups not allowed for otp"],
  otp_expired: [403, "Token has expired or is invalid"],
  over_email_send_rate_limit: [429, TOO_SOON],
  over_sms_send_rate_limit: [429, TOO_SOON],
  phone_exists: [422, "Phone number already registered by another user"],
  phone_not_confirmed: [400, "Phone not confirmed"],
  refresh_token_already_used: [400, "Invalid Refresh Token: Already Used"],
  refresh_token_not_found: [400, "Invalid Refresh Token: Refresh Token Not Found"],
  same_password: [422, "New password should be different from the old password."],
  session_not_found: [403, "Session from session_id claim in JWT does not exist"],
  unexpected_failure: [500, "Unexpected failure, please check server logs for more information"],
  unknown: [422, "A hook refused this"],
  user_banned: [400, "User is banned"],
  user_not_found: [404, "User not found"],
  validation_failed: [400, "The request is not valid"],
  weak_password: [422, "Password should be at least 6 characters."],
} as const;

/**
 * Taken from the table's keys, so a code without an entry does not compile.
 */
type RefusalCode = keyof typeof refusals;

export class Refusal extends Error {
  readonly code: RefusalCode;

  /**
   * A given message replaces the text alone; the status still follows from the code.
   */
  constructor(code: RefusalCode, message: string = refusals[code][1]) {
    super(message);
    this.code = code;
  }

  /**
   * For otp_expired the status is 403 and the body has code 403, error_code "otp_expired" and the
   * message as msg.
   */
  toResponse() {
    const [status] = refusals[this.code];
    return Response.json({ code: status, error_code: this.code, msg: this.message }, { status });
  }
}
