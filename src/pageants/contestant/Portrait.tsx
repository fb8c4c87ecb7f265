/*
 * Fills a box with the contestant's picture, or with a large emoji when there is none to show.
 */
import { clsx } from "clsx";
import { ownMedia } from "@/core/backend/ownMedia";
import type { PageantTheme } from "../theme/theme";
import { flagForCountryCode } from "./flag";

/**
 * The picture is positioned absolutely and adds no height, so className must give the box its
 * shape, as the header does with a 3:4 ratio.
 */
interface PortraitProps {
  url: string | null | undefined;
  attribute: string;
  theme: PageantTheme;
  className: string;
}

/** A contestant's picture, or else their flag or the event's emoji for a contestant. */
export function Portrait({ url, attribute, theme, className }: PortraitProps) {
  // Any falsy result leads to the fallback, so a missing URL needs no check of its own.
  const src = ownMedia(url);
  return (
    <div className={clsx("relative grid place-items-center bg-accent-soft text-7xl", className)}>
      {src ? (
        <img src={src} alt="" loading="lazy" className="absolute inset-0 size-full object-cover object-top" />
      ) : (
        <span aria-hidden>
          {theme.show_country_flag ? flagForCountryCode(attribute) : theme.icon_contestant}
        </span>
      )}
    </div>
  );
}
