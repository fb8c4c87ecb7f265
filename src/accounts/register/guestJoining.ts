import type { User } from "@supabase/supabase-js";
import { unwrap } from "@/core/backend/outcome";
import { renewServerState } from "@/core/backend/queryClient";
import { sessionStore } from "@/platform/deviceStore";
import { storedGuestKey } from "../device/guestKey";

const STORE_KEY = "zumi_guest_joining";

/** For a sign-up here whose link was followed on another device, which knows nothing of the guest's chat on this one. */
export const noteGuestJoining = (email: string) => sessionStore.set(STORE_KEY, email.toLowerCase());

/** What was said here to My AI comes along once that guest signs in here. */
export async function bringGuestChat({ id, email = "" }: User): Promise<void> {
  const guest_key = storedGuestKey();
  if (!guest_key || sessionStore.get(STORE_KEY) !== email) return;
  try {
    // Hardly anybody needs it, and this module is part of the first load.
    const { registerUser } = await import("./api");
    await unwrap(registerUser({ userId: id, phone: email, guest_key }));
    sessionStore.remove(STORE_KEY);
    renewServerState();
  } catch (error) {
    console.warn("[accounts/register] the guest's chat was not brought:", error);
  }
}
