import { useQuery } from "@tanstack/react-query";
import { Check, Clock, Download, X } from "lucide-react";
import { Badge } from "@/ui/content/Badge";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { settingsQuery } from "../panelKit/data/api";
import { FieldPair, MetaLine, RecordCard } from "../panelKit/display/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import { releaseTexts } from "./texts";

const PLATFORMS = [
  { name: "iOS", versionKey: "app.ios.latest_version", packageKey: "app.ios.manifest_url" },
  { name: "Android", versionKey: "app.android.latest_version", packageKey: "app.android.apk_url" },
];

export default function AppReleasePanel() {
  const t = useConsoleText();
  const settings = useQuery(settingsQuery("app."));
  const textOf = (key: string) => settings.data?.find((row) => row.key === key)?.value_text ?? "";
  const stateBadge = (on: boolean) => (
    <Badge variant={on ? "success" : "secondary"} icon={on ? Check : X}>
      {t(on ? releaseTexts.enabled : releaseTexts.disabled)}
    </Badge>
  );

  return (
    <Section title={t(releaseTexts.title)}>
      <QueryView query={settings}>
        {() => (
          <>
            <FieldPair>
              {PLATFORMS.map(({ name, versionKey, packageKey }) => (
                <RecordCard key={name} title={name}>
                  <p className="wrap-anywhere text-headline tabular-nums">{textOf(versionKey) || "—"}</p>
                  <MetaLine>
                    {t(releaseTexts.localDownload)}
                    {stateBadge(textOf(packageKey).trim() !== "")}
                  </MetaLine>
                </RecordCard>
              ))}
            </FieldPair>
            <ListGroup>
              <ListRow
                icon={Download}
                title={t(releaseTexts.globalDownload)}
                value={stateBadge(textOf("app.download_enabled") === "1")}
              />
              <ListRow
                icon={Clock}
                tone="neutral"
                title={t(releaseTexts.fullRelease)}
                description={t(releaseTexts.fullReleasePlan)}
              />
            </ListGroup>
          </>
        )}
      </QueryView>
    </Section>
  );
}
