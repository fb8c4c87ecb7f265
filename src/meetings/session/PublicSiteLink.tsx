/*
 * Links to the public site in a new tab, either as a plain button link or as a ready-made line of
 * small print.
 */
import type { ComponentProps } from "react";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { PUBLIC_SITE } from "./paths";
import { sessionTexts, textRule } from "./texts";

export function PublicSiteLink(props: Omit<ComponentProps<typeof ButtonLink>, "to">) {
  // The props come last, so a caller can override target and rel; the destination is left out of
  // the type.
  return <ButtonLink to={PUBLIC_SITE} target="_blank" rel="noopener" {...props} />;
}

/** The small print under a way to join without the app. */
export function OrGetAppLink() {
  const t = useText(textRule);
  return (
    <PublicSiteLink variant="link" size="sm" className="self-center">
      ✨ {t(sessionTexts.orGetApp)}
    </PublicSiteLink>
  );
}
