import { Globe, Phone } from "lucide-react";
import type { ComponentProps } from "react";
import { IconButton } from "@/ui/actions/IconButton";

/** A phone with a globe: the way to the translated calls on both pads. */
export function InterpreterButton(props: Omit<ComponentProps<typeof IconButton>, "icon">) {
  return (
    <IconButton icon={Phone} variant="secondary" {...props}>
      <span className="absolute top-1/5 right-1/5">
        <Globe aria-hidden className="size-3 text-accent" />
      </span>
    </IconButton>
  );
}
