/*
 * Announces a tip to everybody in the room for 2.2 seconds. One inserted row does two things: it
 * becomes the banner's state, and countTip raises the totals of the cached room with it.
 */
import { useEffect, useState } from "react";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { countTip } from "./useLiveRoom";

const SHOWN_MS = 2200;

/** Drawn from the booked row: anyone could send a broadcast. */
export function TipBanner({ roomId }: { roomId: string }) {
  const [tip, setTip] = useState<{ id: string; tipper_name: string | null; amount_quon: number } | null>(
    null,
  );
  useRealtime(`live_tips_${roomId}`, {
    feeds: [
      onRows(
        { table: "livestream_tips", event: "INSERT", filter: `room_id=eq.${roomId}` },
        ({ new: booked }) => {
          // Replaces a tip that is still showing; there is no queue.
          setTip(booked);
          countTip(booked);
        },
      ),
    ],
  });
  // A new tip cancels the timer of the one before and gets its full time. With tips at 0 and 1500
  // ms, the banner clears at 3700 ms, not at 2200.
  useEffect(() => {
    if (!tip) return;
    const timer = setTimeout(() => setTip(null), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [tip]);

  return (
    <div aria-live="polite" className="absolute inset-x-4 top-4 flex justify-center">
      {tip && (
        <p
          key={tip.id}
          className="wrap-anywhere animate-pop-in rounded-sheet bg-brand px-5 py-2.5 font-semibold text-white shadow-glow"
        >
          💝 {tip.tipper_name ?? "Someone"} 送了 {tip.amount_quon} Quon
        </p>
      )}
    </div>
  );
}
