import { Plus } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { PublishChooser } from "./PublishChooser";
import { CREATE_TABS, type QuickPublishType } from "./quickPublishTypes";
import { TypeIcon } from "./TypeIcon";
import { textRule, texts } from "./texts";

export default function DesktopPublishBar() {
  const t = useText(textRule);
  const [picked, setPicked] = useState<QuickPublishType | null>(null);
  const close = () => setPicked(null);

  return (
    <section aria-label={t(texts.publish)} className="grid grid-cols-6 gap-1 px-2 pt-2">
      {CREATE_TABS.map((type) => (
        <button
          key={type.key}
          type="button"
          title={t(type.label)}
          onClick={() => setPicked(type)}
          className="flex flex-col @3xl:flex-row items-center justify-center gap-x-2 gap-y-1 rounded-control p-1.5 font-medium text-muted text-sm transition hover:bg-fill hover:text-fg active:scale-95"
        >
          <span className="relative">
            <TypeIcon type={type} className="size-9 text-lg" />
            {/* The menu beside it opens the feeds of the same names. */}
            <Plus
              aria-hidden
              className="absolute -right-1.5 -bottom-1.5 size-4.5 rounded-full border-2 border-canvas bg-accent stroke-3 text-white"
            />
          </span>
          {t(type.label)}
        </button>
      ))}
      <PublishChooser rule={textRule} picked={picked} onDismiss={close} onChosen={close} />
    </section>
  );
}
