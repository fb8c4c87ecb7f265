import { clsx } from "clsx";
import { Phone } from "lucide-react";
import { useNavigate } from "@/ui/frame/useNavigate";
import { useFloatingButtonPrefs } from "./floatingButtonPrefs";
import { useFloatingPosition } from "./useFloatingPosition";

/** Opens the dial page from anywhere in the phone shell, and can be dragged out of the way. */
export function FloatingAICallButton() {
  const navigate = useNavigate();
  const { showAICall } = useFloatingButtonPrefs();
  const floating = useFloatingPosition();
  if (!showAICall || !floating) return null;

  return (
    <button
      type="button"
      data-corner-button={floating.isAtRest ? undefined : true}
      aria-label="AI Call"
      style={floating.style}
      {...floating.handlers}
      // Only the click opens: a tap gives exactly one, and a cancelled touch none.
      onClick={() => floating.justDragged() || navigate("/home/dial")}
      className={clsx(
        "group fixed z-nav size-14 cursor-grab touch-none select-none rounded-full p-1.5 active:cursor-grabbing",
        floating.isAtRest && "scale-80",
      )}
    >
      {/* Three times and no more: an endless glow would keep the phone drawing on nearly every screen. */}
      <span className="absolute inset-1.5 animate-pulse rounded-full bg-accent blur-md [animation-duration:3s] [animation-iteration-count:3]" />
      <span className="relative flex size-11 items-center justify-center rounded-full bg-accent text-white shadow-glow transition group-active:scale-92">
        <Phone aria-hidden className="mt-1 mr-1 size-4.5 fill-current" />
        <span className="absolute top-1.5 right-2 scale-80 font-bold text-2xs">AI</span>
      </span>
    </button>
  );
}
