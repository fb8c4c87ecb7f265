import { CircleCheck } from "lucide-react";
import { type ReactNode, useEffect } from "react";
import { useAuth } from "@/core/auth/AuthProvider";
import { StateMessage } from "@/ui/frame/StateMessage";
import { useNavigate } from "@/ui/frame/useNavigate";
import { KYC_PATHS } from "./paths";

interface StepDoneProps {
  title: string;
  description?: string;
  action?: ReactNode;
  /** Returns to the hub by itself after this time, unless the user leaves first. */
  returnAfterMs?: number;
}

/** The end of a step page. */
export function StepDone({ returnAfterMs, ...content }: StepDoneProps) {
  const navigate = useNavigate();
  const { refresh } = useAuth();

  // The profile record carries the identity status to the rest of the app.
  useEffect(() => void refresh(), [refresh]);

  useEffect(() => {
    if (returnAfterMs === undefined) return;
    const timer = setTimeout(() => navigate(KYC_PATHS.hub), returnAfterMs);
    return () => clearTimeout(timer);
  }, [returnAfterMs, navigate]);

  return (
    <StateMessage role="status" icon={CircleCheck} tone="success" className="animate-pop-in" {...content} />
  );
}
