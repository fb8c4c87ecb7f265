import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { refusals } from "./texts";

export function reportFailure(error: unknown) {
  toast.error(explainFailure(error, refusals));
}
