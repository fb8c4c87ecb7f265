import { isNative } from "@/platform/native/bridge";

/** Tells a server function that moves money or acts for the assistant where the call comes from. */
export function platformSourceHeaders() {
  return { "x-platform-source": isNative() ? "app" : "web" };
}
