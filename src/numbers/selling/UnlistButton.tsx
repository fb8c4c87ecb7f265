/*
 * Draws a button that takes a number off sale, after a question when askFirst is set. The mutation
 * tells its outcome in a toast and reloads the number queries after success and failure alike, so
 * the places that show the row need no callback from here.
 */
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { confirm } from "@/ui/overlays/confirm";
import { type NumberRow, reloadNumbers } from "../listings/api";
import { explainTrade } from "../listings/refusals";
import { unlistNumber } from "./api";
import { texts } from "./texts";

interface UnlistButtonProps {
  row: NumberRow;
  askFirst?: boolean;
  size?: "sm" | "lg";
}

export function UnlistButton({ row, askFirst, size = "sm" }: UnlistButtonProps) {
  const t = useText();
  const unlisting = useExclusiveMutation({
    mutationFn: unlistNumber,
    onSuccess: () => toast.success(t(texts.unlisted)),
    onError: (error) => toast.error(t(texts.unlistFailed), { description: explainTrade(error) }),
    onSettled: reloadNumbers,
  });

  async function unlist() {
    const title = t(texts.unlistQuestion(formatZumiNumber(row.zumi_number)));
    // Without askFirst the left side already decides and no question is opened; a declined
    // question leaves the listing alone. The row is passed whole, and unlistNumber takes from it
    // the id and listed_at that identify this listing.
    if (!askFirst || (await confirm({ title, confirmLabel: t(texts.unlist) }))) unlisting.mutate(row);
  }

  return (
    <Button size={size} variant="secondary" loading={unlisting.isPending} onClick={unlist}>
      {t(texts.unlist)}
    </Button>
  );
}
