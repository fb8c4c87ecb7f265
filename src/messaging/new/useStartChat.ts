import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useOnceShown } from "@/core/async/useOnceShown";
import { explainFailure } from "@/core/backend/explainFailure";
import { chatPath } from "@/core/chat/paths";
import { useNavigate } from "@/ui/frame/useNavigate";
import { memberRefusals } from "../chat/members/texts";

/** Has the server make a chat, which then takes the form's place in the history. */
export function useStartChat<Request>(
  request: (request: Request) => Promise<{ conversationId: string }>,
  failureText: string,
) {
  const navigate = useNavigate();
  const onceShown = useOnceShown();
  const { mutate, isPending, isSuccess } = useExclusiveMutation({
    mutationFn: request,
    onSuccess: ({ conversationId }) => onceShown(() => navigate(chatPath(conversationId), { replace: true })),
    onError: (error) => toast.error(failureText, { description: explainFailure(error, memberRefusals) }),
  });
  // The form stays until the chat's page has come.
  return { start: mutate, starting: isPending || isSuccess };
}
