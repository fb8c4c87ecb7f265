import { deviceStore } from "@/platform/deviceStore";

const VISITS_KEY = "voice_clone_cta_home_visits_v1";
const DISMISSED_KEY = "voice_clone_cta_dismissed_v1";
const HINT_KEY = "voice_clone_cta_hint_shown_v1";
const SHOWINGS_TO_RETIRE = 6;

export const hasRetired = () => deviceStore.get(DISMISSED_KEY) === "1";

/** Counts one showing of the invitation. `hint` is true once on a device, as the invitation retires. */
export function countShowing(): { retired: boolean; hint: boolean } {
  const showings = (Number.parseInt(deviceStore.get(VISITS_KEY) ?? "", 10) || 0) + 1;
  deviceStore.set(VISITS_KEY, String(showings));
  if (showings < SHOWINGS_TO_RETIRE) return { retired: false, hint: false };

  const hint = deviceStore.get(HINT_KEY) !== "1";
  deviceStore.set(DISMISSED_KEY, "1");
  deviceStore.set(HINT_KEY, "1");
  return { retired: true, hint };
}
