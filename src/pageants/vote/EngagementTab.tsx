/*
 * Shows how many points make a vote and lists the ways to earn them, each as a button marked as
 * coming soon; nothing here casts a vote.
 */
import { useText } from "@/core/language/useText";
import { ComingSoonOptionButton } from "../contestant/ComingSoonOptionButton";
import { engagementTexts as texts } from "./texts";

export function EngagementTab({ pointsPerVote }: { pointsPerVote: number }) {
  const t = useText();
  return (
    <>
      <div>
        <h3 className="font-semibold">{t(texts.heading)}</h3>
        <p className="text-muted text-sm">{t(texts.ratio(pointsPerVote))}</p>
      </div>
      {Object.entries(texts.ways).map(([type, label]) => (
        <ComingSoonOptionButton key={type} type={type} label={t(label)} soonLabel={t(texts.soon)} />
      ))}
    </>
  );
}
