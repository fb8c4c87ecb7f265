import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { BottomSheet } from "./BottomSheet";

const sizes = { sm: "md:max-w-sm", md: "md:max-w-md", lg: "md:max-w-2xl" };

interface DialogProps extends ComponentProps<typeof BottomSheet> {
  size?: keyof typeof sizes;
}

/** A sheet on a phone too, where a keyboard would cover half of a panel in the middle. */
export function Dialog({ size = "md", className, ...props }: DialogProps) {
  return <BottomSheet className={clsx(sizes[size], className)} {...props} />;
}
