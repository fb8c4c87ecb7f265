import { useNavigate } from "react-router";
import { useText } from "@/core/language/useText";
import { remedies } from "./texts";

/** A button, as a toast takes it. */
export interface Remedy {
  label: string;
  onClick: () => void;
}

/** Gives the button that goes with a refusal which the payer can do something about. */
export function useRemedy() {
  const t = useText("anyZh");
  const navigate = useNavigate();
  return (code: string | undefined): Remedy | undefined => {
    const remedy = remedies[code ?? ""];
    return remedy && { label: t(remedy.label), onClick: () => navigate(remedy.path) };
  };
}
