import { type QueryKey, useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { reportFailure } from "../reportFailure";
import { settingsTexts } from "./texts";

interface SaveButtonProps {
  /** A visitor sees the defaults and saves nothing. */
  userId: string | null;
  save: (userId: string) => Promise<unknown>;
  /** What the form shows, which is read again after a save and after a refusal. */
  queryKey: QueryKey;
  onSaved: () => void;
}

export function SaveButton({ userId, save, queryKey, onSaved }: SaveButtonProps) {
  const t = useText();
  const { mutate, isPending } = useMutation({
    mutationFn: save,
    onSuccess: () => toast.success(t(settingsTexts.saved)),
    onError: reportFailure,
    async onSettled(_, error) {
      await reloadQueries(queryKey);
      if (!error) onSaved();
    },
  });
  return (
    <Button size="lg" block disabled={!userId} loading={isPending} onClick={() => userId && mutate(userId)}>
      {t(isPending ? settingsTexts.saving : settingsTexts.save)}
    </Button>
  );
}
