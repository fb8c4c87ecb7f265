import { playSound } from "@/platform/audio/playback";

const MYAI_NOTIFICATION_SOUND = "/sounds/myai-notification.mp3";
const FALLBACK_NOTIFICATION_SOUND = "/ringtone.mp3";

export async function playNotificationSound() {
  const outcome = await playSound(MYAI_NOTIFICATION_SOUND, { volume: 0.5 });
  // A browser refuses both before the user's first touch.
  if (outcome === "failed") await playSound(FALLBACK_NOTIFICATION_SOUND, { volume: 0.5 });
}
