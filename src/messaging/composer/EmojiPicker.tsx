import { Smile } from "lucide-react";
import { lazy, useState } from "react";
import { OnDemand } from "@/core/shell/OnDemand";
import { IconButton } from "@/ui/actions/IconButton";
import type { EmojiPanelProps } from "./EmojiPanel";

// The desktop shows a composer with its first page, whose size budget has no room for the panel's library.
const EmojiPanel = lazy(() => import("./EmojiPanel"));

export function EmojiPicker(props: Omit<EmojiPanelProps, "trigger">) {
  const [pressed, setPressed] = useState(false);
  const button = (
    <IconButton
      label={props.label}
      icon={Smile}
      aria-haspopup="dialog"
      className="size-10 data-[state=open]:text-accent"
      onClick={() => setPressed(true)}
    />
  );
  return pressed ? (
    <OnDemand fallback={button} onFail={() => setPressed(false)}>
      <EmojiPanel {...props} trigger={button} />
    </OnDemand>
  ) : (
    button
  );
}
