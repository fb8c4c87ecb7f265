/*
 * Turns the agreement's Markdown into HTML and styles it from the wrapper, since the tags in that
 * string carry no classes.
 */
import { renderAgreementMarkdown } from "./renderAgreementMarkdown";

/**
 * Each `[&_…]` selector must name a tag that the renderer emits.
 */
const PROSE = [
  "flex flex-col gap-2 text-muted text-sm leading-relaxed [&_:is(h1,h2,h3,strong)]:font-semibold [&_:is(h1,h2,h3,strong)]:text-fg",
  "[&_h1]:text-title [&_h2]:mt-2 [&_h2]:text-body [&_ul]:list-disc [&_ul]:space-y-1 [&_ul]:pl-5",
].join(" ");

export function AgreementText({ content }: { content: string }) {
  return (
    <div
      className={PROSE}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: the renderer escapes all of the text
      dangerouslySetInnerHTML={{ __html: renderAgreementMarkdown(content) }}
    />
  );
}
