import type { ExternalToast } from "sonner";

const raise = (kind: "message" | "success" | "error") => (text: string, options?: ExternalToast) =>
  void import("sonner").then(
    ({ toast }) => toast[kind](text, options),
    (error) => console.warn("[ui] a toast was not shown:", error),
  );

/** Sonner's `toast` for the first screens, which show without the library. `Toaster` fetches it right afterwards. */
export const toast = { message: raise("message"), success: raise("success"), error: raise("error") };
