/*
 * Lays out the apps hub as two sections: the Zumi apps, each drawn by `AppTile`, and two fixed
 * slots for partner apps. The tile list joins the static catalogue with one tile made during
 * rendering.
 */
import { useVideoTask } from "@/core/chat/useVideoTask";
import { useText } from "@/core/language/useText";
import { Page } from "@/ui/frame/Page";
import { Section } from "@/ui/frame/Section";
import { mallTexts } from "../texts";
import { AppTile } from "./AppTile";
import { appsHubTiles, makeVideoTile } from "./appsHubTiles";
import { textRule, texts } from "./texts";

export default function AppsPage() {
  const t = useText(textRule);
  const { openVideoTask } = useVideoTask(t(mallTexts.pleaseLogIn), t(texts.openFailed));
  // The video tile cannot sit in the static list, because its press handler comes from a hook and
  // exists only while the page renders. It is put first. Items are keyed by their English name, so
  // two tiles must not share one.
  const tiles = [makeVideoTile(openVideoTask), ...appsHubTiles];

  return (
    <Page title="Zumi Apps Hub" subtitle={t(texts.tagline)} topLevel>
      <Section title={t(texts.ownApps)}>
        <ul className="grid grid-cols-2 gap-3">
          {tiles.map((tile) => (
            <li key={tile.name.en}>
              <AppTile tile={tile} />
            </li>
          ))}
        </ul>
      </Section>
      <Section title={t(texts.partnerApps)}>
        <div className="grid grid-cols-2 gap-3">
          <PartnerSlot />
          <PartnerSlot />
        </div>
      </Section>
    </Page>
  );
}

function PartnerSlot() {
  const t = useText(textRule);
  return (
    <div className="flex flex-col items-center gap-1 rounded-card border border-line-strong border-dashed p-4 text-sm">
      <span
        aria-hidden
        className="mb-1 flex size-11 items-center justify-center rounded-control bg-fill text-subtle text-title"
      >
        ?
      </span>
      <span className="text-muted">{t(texts.partnerApp)}</span>
      <span className="font-medium text-accent">{t(texts.apply)}</span>
    </div>
  );
}
