import { useMutation } from "@tanstack/react-query";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { chatPath } from "@/core/chat/paths";
import { memberRefusals } from "../chat/members/texts";

/** Has the server make a chat, which then takes the form's place in the history. */
export function useStartChat<Request>(
  request: (request: Request) => Promise<{ conversationId: string }>,
  failureText: string,
) {
  const navigate = useNavigate();
  const { mutate, isPending } = useMutation({
    mutationFn: request,
    onError: (error) => toast.error(failureText, { description: explainFailure(error, memberRefusals) }),
  });
  return {
    starting: isPending,
    // A callback given here is dropped when the user has left the form meanwhile.
    start: (input: Request) =>
      mutate(input, {
        onSuccess: ({ conversationId }) => navigate(chatPath(conversationId), { replace: true }),
      }),
  };
}
