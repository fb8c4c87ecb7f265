import { clsx } from "clsx";
import { X } from "lucide-react";
import { Dialog } from "radix-ui";
import { type ReactNode, type Ref, useRef, useState } from "react";
import { IconButton } from "../actions/IconButton";
import { useSeen } from "../actions/useSeen";
import { useResizingKeyboard } from "../frame/useResizingKeyboard";
import { useKitTexts } from "../KitTextsContext";
import { ToastShelf } from "./ToastShelf";
import { useCloseOnBack } from "./useCloseOnBack";

export interface ModalProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  title: ReactNode;
  description?: ReactNode;
  /** Buttons, the main one last. */
  footer?: ReactNode;
  /** When false, only the caller can close it: while a payment runs, or where an answer is needed. */
  dismissible?: boolean;
  /** Escape and a press beside the panel do nothing; the close button still works. */
  closeByButtonOnly?: boolean;
  /** Drops the body's side padding, for list rows. */
  bleed?: boolean;
  className?: string;
  children?: ReactNode;
}

interface FrameProps extends ModalProps {
  role?: "dialog" | "alertdialog";
}

/** What dialogs and sheets have in common; they differ only in where `className` puts the panel. */
export function Modal(props: FrameProps) {
  const { open, onOpenChange, dismissible = true } = props;
  const dismiss = () => dismissible && onOpenChange(false);
  useCloseOnBack(open, dismiss);
  return (
    <Dialog.Root open={open} onOpenChange={dismiss}>
      <Dialog.Portal>
        <Dialog.Overlay className="fixed inset-0 z-modal animate-fade-in bg-scrim backdrop-blur-xs data-[state=closed]:animate-fade-out" />
        <Panel {...props} />
      </Dialog.Portal>
    </Dialog.Root>
  );
}

/** Parts the footer from a body that goes on under it. At the body's end, a strip covers the line. */
function MoreBelowLine() {
  return (
    <>
      <div className="sticky bottom-0 -mt-px h-px bg-line-strong" />
      <div className="relative -mt-0.5 h-0.5 bg-raised" />
    </>
  );
}

function Panel({
  title,
  description,
  footer,
  dismissible = true,
  closeByButtonOnly,
  bleed,
  role = "dialog",
  className,
  children,
  ref,
}: FrameProps & { ref?: Ref<HTMLDivElement> }) {
  const texts = useKitTexts();
  useResizingKeyboard();
  // Radix returns focus only to a trigger of its own, and these panels are opened by state.
  const [opener] = useState(() => document.activeElement);
  const heading = useRef<HTMLHeadingElement>(null);
  // Whoever taps twice would press whatever has appeared there, such as "Confirm", or close the panel again. With another
  // title, the panel has gone on to its next step or question.
  const isSeen = useSeen(typeof title === "string" ? title : "");
  const asksQuestion = role === "alertdialog";
  const closable = dismissible && !asksQuestion;
  return (
    <Dialog.Content
      ref={ref}
      role={role}
      {...(!description && { "aria-describedby": undefined })}
      onOpenAutoFocus={(event) => {
        // Starting on the first field would raise a phone's keyboard; a field can still ask with autoFocus.
        event.preventDefault();
        heading.current?.focus();
      }}
      onCloseAutoFocus={() => {
        // The panel may have led to another page, whose heading has the focus.
        if (document.activeElement === document.body && opener instanceof HTMLElement) opener.focus();
      }}
      onInteractOutside={(event) => {
        const onToast = event.target instanceof Element && event.target.closest("[data-sonner-toaster]");
        if (onToast || asksQuestion || closeByButtonOnly || !isSeen) event.preventDefault();
      }}
      onEscapeKeyDown={(event) => closeByButtonOnly && event.preventDefault()}
      className={clsx(
        "fixed z-modal flex flex-col overflow-y-auto bg-raised text-fg shadow-float outline-none",
        !isSeen && "select-none *:pointer-events-none",
        className,
      )}
    >
      <div
        className={clsx(
          "flex shrink-0 items-start gap-3 px-5 pt-5",
          children ? "pb-3" : "pb-5",
          asksQuestion && "max-sm:text-center",
        )}
      >
        <div className="wrap-anywhere min-w-0 flex-1">
          <Dialog.Title
            ref={heading}
            data-heading
            tabIndex={-1}
            className="text-title outline-none [&>svg]:mr-2 [&>svg]:inline [&>svg]:size-5"
          >
            {title}
          </Dialog.Title>
          {description && (
            <Dialog.Description asChild>
              <div className="mt-1 whitespace-pre-line text-muted text-sm">{description}</div>
            </Dialog.Description>
          )}
        </div>
        {closable && (
          <Dialog.Close asChild>
            <IconButton label={texts.close} icon={X} size="sm" className="-mt-1 -mr-1 bg-fill" />
          </Dialog.Close>
        )}
      </div>
      {children && (
        // With large text the rest may fill the panel, which then scrolls as a whole: a flex item shrinks to the lesser
        // of its height and its content, but begins with its basis.
        <div className="flex h-20 grow basis-[max-content] flex-col">
          <div
            // biome-ignore lint/a11y/noNoninteractiveTabindex: a long text must scroll by keyboard too
            tabIndex={0}
            className="relative grow overflow-y-auto overscroll-contain -outline-offset-2"
          >
            <div
              data-body
              className={clsx(
                "flex min-h-full flex-col pt-1",
                bleed ? "px-1" : "gap-4 px-5",
                footer ? "pb-2" : bleed ? "pb-3" : "pb-5",
              )}
            >
              {children}
            </div>
            {footer && <MoreBelowLine />}
          </div>
        </div>
      )}
      <ToastShelf />
      {footer && (
        <div
          className={clsx(
            "flex shrink-0 flex-col-reverse gap-2 px-5 pb-5 *:max-w-full sm:flex-row sm:justify-end",
            // On a short screen a body needs the height: the buttons share a row where they fit.
            children && "short:max-sm:flex-row short:max-sm:flex-wrap-reverse short:max-sm:*:grow",
            children && "pt-3",
          )}
        >
          {footer}
        </div>
      )}
    </Dialog.Content>
  );
}
