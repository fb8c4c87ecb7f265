import type { ReactNode } from "react";
import { useFirstScreenShown } from "./firstScreen";

/** Holds back what the first page of a visit can be shown without. From then on it draws its children at once. */
export function AfterFirstScreen({ children }: { children: ReactNode }) {
  return useFirstScreenShown() && children;
}
