import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { TOO_LONG } from "./useLengthLimit";

interface FormProps extends Omit<ComponentProps<"form">, "onSubmit"> {
  onSubmit: () => void;
}

/**
 * A column of fields. The browser's own validation is off: it would not speak the app's language. A text that is too long
 * is not sent.
 */
export function Form({ onSubmit, className, ...props }: FormProps) {
  return (
    <form
      noValidate
      className={clsx("weak:flex weak:flex-col weak:gap-4", className)}
      onSubmit={(event) => {
        event.preventDefault();
        // React would pass the event on to a form around the dialog that holds this one.
        event.stopPropagation();
        const tooLong = event.currentTarget.querySelector<HTMLElement>(`[${TOO_LONG}]`);
        if (tooLong) tooLong.focus();
        else onSubmit();
      }}
      {...props}
    />
  );
}
