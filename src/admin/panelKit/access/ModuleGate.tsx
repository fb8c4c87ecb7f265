import { ShieldAlert } from "lucide-react";
import type { ReactNode } from "react";
import { type AdminModule, covers } from "@/core/admin/api";
import { usePlatformAdminScopes } from "@/core/admin/usePlatformAdminScopes";
import { StateMessage } from "@/ui/frame/StateMessage";
import { words } from "../texts";
import { useConsoleText } from "../useConsoleText";

interface ModuleGateProps {
  /** Whose the children are. Their reads ask for the same module in the backend. */
  module: AdminModule | "any";
  /** Goes around the notice, when the children bring their own page. */
  frame?(notice: ReactNode): ReactNode;
  children: ReactNode;
}

/** Tells an operator of other modules so, since lists that the backend keeps from them would look empty. */
export function ModuleGate({ module, frame = (notice) => notice, children }: ModuleGateProps) {
  const t = useConsoleText();
  const { scopes } = usePlatformAdminScopes();
  if (module === "any" || covers(scopes, module)) return children;
  return frame(
    <StateMessage
      icon={ShieldAlert}
      tone="neutral"
      title={t(words.notYours)}
      description={t(words.whoseModule(module, scopes.join(", ")))}
    />,
  );
}
