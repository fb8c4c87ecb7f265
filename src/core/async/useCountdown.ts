import { useCallback, useEffect, useState } from "react";

/** Whole seconds down to 0, such as the wait before a code may be sent again. */
export function useCountdown(initialSeconds = 0) {
  const [endsAt, setEndsAt] = useState(() => Date.now() + initialSeconds * 1000);
  const [secondsLeft, setSecondsLeft] = useState(initialSeconds);
  const running = secondsLeft > 0;

  useEffect(() => {
    if (!running) return;
    // By the clock: timers stand still while the user is off reading the message.
    const timer = setInterval(
      () => setSecondsLeft(Math.max(0, Math.ceil((endsAt - Date.now()) / 1000))),
      250,
    );
    return () => clearInterval(timer);
  }, [running, endsAt]);

  const start = useCallback((seconds: number) => {
    setEndsAt(Date.now() + seconds * 1000);
    setSecondsLeft(seconds);
  }, []);

  return { secondsLeft, start };
}
