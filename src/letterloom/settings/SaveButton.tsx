import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { reportFailure } from "../reportFailure";
import { settingsTexts } from "./texts";

interface SaveButtonProps {
  /** A visitor sees the defaults and saves nothing. */
  userId: string | null;
  save: (userId: string) => Promise<unknown>;
}

export function SaveButton({ userId, save }: SaveButtonProps) {
  const t = useText();
  const { mutate, isPending } = useMutation({
    mutationFn: save,
    onSuccess: () => toast.success(t(settingsTexts.saved)),
    onError: reportFailure,
  });
  return (
    <Button size="lg" block disabled={!userId} loading={isPending} onClick={() => userId && mutate(userId)}>
      {t(isPending ? settingsTexts.saving : settingsTexts.save)}
    </Button>
  );
}
