import { clsx } from "clsx";
import { Image } from "lucide-react";
import { bubbleStyle } from "@/core/chat/bubbleStyle";
import { useText } from "@/core/language/useText";
import { webAddress } from "@/platform/text/webAddress";
import { texts } from "./texts";

/** Stands for a picture on somebody else's host, which learns nothing until the reader opens it. */
export function OutsidePicture({ address, mine }: { address: string; mine: boolean }) {
  const t = useText();
  const url = webAddress(address);
  return (
    <a
      href={url?.href}
      target="_blank"
      rel="noreferrer"
      className={clsx(bubbleStyle(mine), "flex w-64 max-w-full items-center gap-3 p-3")}
    >
      <Image aria-hidden className="size-6 shrink-0" />
      <span className="min-w-0">
        <span className="block font-medium">{t(texts.outsidePicture)}</span>
        <span className={clsx("block truncate text-xs", !mine && "text-muted")}>{url?.host}</span>
      </span>
    </a>
  );
}
