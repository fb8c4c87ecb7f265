import { clsx } from "clsx";
import { FileText, MapPin } from "lucide-react";
import { ownMedia } from "@/core/backend/ownMedia";
import { bubbleStyle } from "@/core/chat/bubbleStyle";
import type { TextForm } from "@/core/chat/conventions";
import { useText } from "@/core/language/useText";
import { webAddress } from "@/platform/text/webAddress";
import { texts } from "./texts";

type LinkForm = Extract<TextForm, { form: "file" | "location" }>;

const mapAddress = (latitude: number, longitude: number) =>
  `https://www.openstreetmap.org/?mlat=${latitude}&mlon=${longitude}#map=16/${latitude}/${longitude}`;

/** A sent file, or a place on the map. */
export function LinkCard({ form, mine }: { form: LinkForm; mine: boolean }) {
  const t = useText("zhOnly");
  const isFile = form.form === "file";
  const Icon = isFile ? FileText : MapPin;
  // Anyone can type this form, so a file from elsewhere says where it leads.
  const openFile = isFile && !ownMedia(form.url) ? webAddress(form.url)?.host : t(texts.openFile);
  return (
    <a
      href={isFile ? form.url : mapAddress(form.latitude, form.longitude)}
      target="_blank"
      rel="noreferrer"
      className={clsx(bubbleStyle(mine), "flex w-64 items-center gap-3 p-3")}
    >
      <span
        className={clsx(
          "flex size-10 shrink-0 items-center justify-center rounded-control",
          mine ? "bg-white/20" : "bg-accent-soft text-accent",
        )}
      >
        <Icon aria-hidden className="size-5" />
      </span>
      <span className="min-w-0">
        <span className="block truncate font-medium">{isFile ? form.name : t(texts.location)}</span>
        <span className={clsx("block truncate text-xs", !mine && "text-muted")}>
          {isFile ? openFile : t(texts.openMap)}
        </span>
      </span>
    </a>
  );
}
