import { CircleHelp } from "lucide-react";
import type { ComponentType, ReactNode } from "react";
import { useParams } from "react-router";
import type { Text } from "@/core/language/text";
import { Page } from "@/ui/frame/Page";
import { StateMessage } from "@/ui/frame/StateMessage";
import { useConsoleText } from "../panelKit/useConsoleText";
import { AppsHubOverview } from "./AppsHubOverview";
import { BusinessSplitsPanel } from "./BusinessSplitsPanel";
import { KnowledgePanel } from "./KnowledgePanel";
import { LegalPanel } from "./LegalPanel";
import { PartnersPanel } from "./PartnersPanel";
import { ScopedAnnouncementsPanel } from "./ScopedAnnouncementsPanel";
import type { PanelProps } from "./scope";
import { texts } from "./texts";

const PANELS = [
  { key: "knowledge", Panel: KnowledgePanel },
  { key: "business", Panel: BusinessSplitsPanel },
  { key: "partners", Panel: PartnersPanel },
  { key: "apps", Panel: AppsHubOverview },
  { key: "announcements", Panel: ScopedAnnouncementsPanel },
  { key: "legal", Panel: LegalPanel },
] as const;

interface PanelPageProps {
  /** A console offers the panels that it has a title for. */
  titles: Partial<Record<(typeof PANELS)[number]["key"], Text>>;
  home: string;
  /** Admits the reader, and gives the panel its scope. */
  children(Panel: ComponentType<PanelProps>): ReactNode;
}

/** The page of the panel that the address names. */
export function PanelPage({ titles, home, children }: PanelPageProps) {
  const t = useConsoleText();
  const { panel } = useParams();
  const named = PANELS.find(({ key }) => key === panel);
  const title = named && titles[named.key];
  return (
    <Page title={t(title ?? texts.panel)} backFallback={home} bodyClassName="@container">
      {children(title ? named.Panel : UnknownPanel)}
    </Page>
  );
}

function UnknownPanel() {
  const t = useConsoleText();
  return <StateMessage icon={CircleHelp} tone="neutral" title={t(texts.unknownPanel)} />;
}
