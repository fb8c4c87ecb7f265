import { CircleAlert, CircleCheck, Info, LoaderCircle, TriangleAlert } from "lucide-react";
import { type ComponentType, lazy, Suspense, useEffect, useRef } from "react";
import type { ToasterProps } from "sonner";
import { useKitTexts } from "../KitTextsContext";
import { followKeyboard } from "./followKeyboard";

// The sign-in page shows without the library. If it does not arrive, the app goes on without toasts.
const Sonner = lazy<ComponentType<ToasterProps>>(() =>
  import("sonner").then(
    ({ Toaster }) => ({ default: Toaster }),
    () => ({ default: () => null }),
  ),
);

/** Many texts open with a sign of their own, such as "✅", which then stands in for the icon. */
function yieldToEmoji(icon: SVGSVGElement | null) {
  const toast = icon?.closest("[data-sonner-toast]");
  toast?.toggleAttribute("data-emoji", /^\p{Extended_Pictographic}/u.test(toast.textContent));
}

const icons = {
  success: <CircleCheck ref={yieldToEmoji} className="size-5 text-success" />,
  error: <CircleAlert ref={yieldToEmoji} className="size-5 text-danger" />,
  warning: <TriangleAlert ref={yieldToEmoji} className="size-5 text-warning" />,
  info: <Info ref={yieldToEmoji} className="size-5 text-info" />,
  loading: <LoaderCircle className="size-5 animate-spin text-accent" />,
};

const button = "touch-target relative h-8 shrink-0 rounded-lg px-3 font-semibold text-sm";

const classNames = {
  // An open dialog turns pointer events off for the rest of the page.
  toast:
    "pointer-events-auto flex w-full flex-wrap items-center justify-end gap-3 rounded-card border bg-raised px-4 py-3.5 font-sans text-fg shadow-float",
  icon: "relative flex in-data-emoji:hidden size-5 shrink-0",
  // A long button stands below, or the text would get a narrow column.
  content: "min-w-0 flex-1 basis-[min(12rem,70%)] whitespace-pre-line",
  title: "font-medium text-sm",
  description: "mt-0.5 text-muted! text-sm",
  actionButton: `${button} bg-accent-soft text-accent`,
  cancelButton: `${button} text-muted`,
};

/** `placeToasts` sets the foot; a keyboard may lie over it. */
const offset = {
  bottom:
    "calc(max(var(--toast-foot, 0px), env(safe-area-inset-bottom, 0px) + var(--keyboard, 0px)) + 0.5rem)",
};

/** Mounted once at the root; screens call sonner's `toast`. */
export function Toaster() {
  const texts = useKitTexts();
  const toaster = useRef<HTMLDivElement>(null);
  useEffect(followKeyboard, []);
  useEffect(() => {
    // Like the library, it is not needed before the first toast. Without it, toasts stand at the foot.
    const placing = import("./placeToasts").then(
      ({ placeToasts }) => (toaster.current ? placeToasts(toaster.current) : undefined),
      () => undefined,
    );
    return () => void placing.then((stop) => stop?.());
  }, []);
  return (
    <div ref={toaster} className="absolute pt-safe">
      <Suspense>
        <Sonner
          position="bottom-center"
          // Several would unfold under a pointer, over the controls above them.
          visibleToasts={1}
          offset={offset}
          mobileOffset={offset}
          icons={icons}
          containerAriaLabel={texts.notifications}
          toastOptions={{ unstyled: true, classNames }}
        />
      </Suspense>
    </div>
  );
}
