/**
 * Whether a value from outside (a link, a notification, the device store) may be navigated to.
 * Browsers read "//host" and "/\host" as another site, also with tabs or line breaks in between.
 */
export function isInAppPath(value: unknown): value is string {
  return typeof value === "string" && /^\/(?![\t\n\r]*[/\\])/.test(value);
}
