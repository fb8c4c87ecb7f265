import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { useCanSend } from "./useCanSend";

interface FormProps extends Omit<ComponentProps<"form">, "onSubmit"> {
  onSubmit: () => void;
}

/**
 * A column of fields. The browser's own validation is off: it would not speak the app's language. What `useCanSend` turns
 * away is not submitted.
 */
export function Form({ onSubmit, className, ...props }: FormProps) {
  const canSend = useCanSend();
  return (
    <form
      noValidate
      className={clsx("weak:flex weak:flex-col weak:gap-4", className)}
      onSubmit={(event) => {
        event.preventDefault();
        // React would pass the event on to a form around the dialog that holds this one.
        event.stopPropagation();
        if (canSend(event.currentTarget)) onSubmit();
      }}
      {...props}
    />
  );
}
