import { useEffect, useEffectEvent } from "react";

const SAMPLE_INTERVAL_MS = 100;
const SPIKES_PER_SHAKE = 3;

interface ShakeOptions {
  /** The change in acceleration, in m/s², that counts as a spike. */
  threshold?: number;
  windowMs?: number;
  cooldownMs?: number;
}

type Acceleration = Record<"x" | "y" | "z", number | null>;

/** Takes motion samples with their times, and answers true for the one that completes a shake. */
export function createShakeDetector({
  threshold = 25,
  windowMs = 3000,
  cooldownMs = 4000,
}: ShakeOptions = {}) {
  let previous = { x: 0, y: 0, z: 0, at: 0 };
  let spikes: number[] = [];
  let lastShakeAt = 0;

  return ({ x, y, z }: Acceleration, at: number): boolean => {
    if (at - previous.at < SAMPLE_INTERVAL_MS) return false;
    const sample = { x: x ?? 0, y: y ?? 0, z: z ?? 0, at };
    const change = Math.hypot(sample.x - previous.x, sample.y - previous.y, sample.z - previous.z);
    previous = sample;

    if (change > threshold) spikes.push(at);
    spikes = spikes.filter((spikeAt) => at - spikeAt < windowMs);
    if (spikes.length < SPIKES_PER_SHAKE || at - lastShakeAt <= cooldownMs) return false;
    lastShakeAt = at;
    spikes = [];
    return true;
  };
}

export function useShakeDetector(
  onShake: () => void,
  { threshold, windowMs, cooldownMs }: ShakeOptions = {},
) {
  const report = useEffectEvent(onShake);
  useEffect(() => {
    const completesShake = createShakeDetector({ threshold, windowMs, cooldownMs });
    function onMotion({ accelerationIncludingGravity: acceleration }: DeviceMotionEvent) {
      if (acceleration && completesShake(acceleration, Date.now())) report();
    }
    window.addEventListener("devicemotion", onMotion);
    return () => window.removeEventListener("devicemotion", onMotion);
  }, [threshold, windowMs, cooldownMs]);
}
