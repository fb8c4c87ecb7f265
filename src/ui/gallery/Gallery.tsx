/*
 * Lays out all the samples on one page, in one to three columns by the width of the window, with a
 * button that switches the theme.
 */
import { SunMoon } from "lucide-react";
import { IconButton } from "../actions/IconButton";
import { Page } from "../frame/Page";
import { ActionSamples } from "./ActionSamples";
import { ContentSamples } from "./ContentSamples";
import { FeedbackSamples } from "./FeedbackSamples";
import { FormSamples } from "./FormSamples";
import { OverlaySamples } from "./OverlaySamples";
import { TokenSamples } from "./TokenSamples";

/**
 * Each class is flipped on its own, so they stay opposites when the root element starts with
 * exactly one: from `light-theme`, a press gives `dark`, and the next gives `light-theme` again.
 */
function toggleTheme() {
  document.documentElement.classList.toggle("dark");
  document.documentElement.classList.toggle("light-theme");
}

export function Gallery() {
  return (
    <Page
      title="Interface kit"
      subtitle="Every element, in both themes"
      backFallback="/"
      width="wide"
      actions={<IconButton label="Switch theme" icon={SunMoon} onClick={toggleTheme} />}
    >
      <div className="gap-6 *:mb-7 *:break-inside-avoid md:columns-2 xl:columns-3">
        <TokenSamples />
        <ActionSamples />
        <OverlaySamples />
        <FormSamples />
        <ContentSamples />
        <FeedbackSamples />
      </div>
    </Page>
  );
}
