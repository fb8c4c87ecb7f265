import { isNative } from "@/platform/native/bridge";

function platformSource(): "app" | "web" {
  try {
    return isNative() ? "app" : "web";
  } catch {
    return "web";
  }
}

/** Tells a server function that moves money or acts for the assistant where the call comes from. */
export function platformSourceHeaders() {
  return { "x-platform-source": platformSource() };
}
