const MYAI_NOTIFICATION_SOUND = "/sounds/myai-notification.mp3";
const FALLBACK_NOTIFICATION_SOUND = "/ringtone.mp3";

function play(address: string): Promise<void> {
  const sound = new Audio(address);
  sound.volume = 0.5;
  return sound.play();
}

export function playNotificationSound(): void {
  play(MYAI_NOTIFICATION_SOUND)
    .catch(() => play(FALLBACK_NOTIFICATION_SOUND))
    // A browser refuses to play before the user's first touch.
    .catch(() => {});
}
