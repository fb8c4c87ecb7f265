import { useText } from "@/core/language/useText";
import type { PostDestination } from "@/posts/shareIn/sharedPost";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { useSeen } from "@/ui/actions/useSeen";
import { useNavigate } from "@/ui/frame/useNavigate";
import { texts } from "./texts";

/** A text that has not grown for so long is complete. Another device sees it grow only every five seconds. */
const COMPLETE_AFTER_MS = 6000;

/** Stands under a text that My AI has written for a post, and leads to where it can be edited and posted. */
export function PublishTextChip({ text, destination }: { text: string; destination: PostDestination }) {
  const t = useText();
  const navigate = useNavigate();
  const isComplete = useSeen(text, COMPLETE_AFTER_MS);
  return (
    <ChipRow className="mt-1.5 min-h-9 pl-10">
      {isComplete && (
        <Chip onClick={() => navigate(`/share-in?to=${destination}`, { state: { text } })}>
          🚀 {t(texts.publishText)}
        </Chip>
      )}
    </ChipRow>
  );
}
