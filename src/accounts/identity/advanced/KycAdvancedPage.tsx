import { Gem, House, Landmark, Users, Video } from "lucide-react";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { Card, CardDescription, CardTitle } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { Page } from "@/ui/frame/Page";
import { KYC_PATHS } from "../paths";
import { LockedFeatureTile } from "./LockedFeatureTile";
import { textRule, texts } from "./texts";

const CHECKS = [
  { icon: Video, title: texts.video, desc: texts.videoLine },
  { icon: House, title: texts.address, desc: texts.addressLine },
  { icon: Landmark, title: texts.assets, desc: texts.assetsLine },
  { icon: Users, title: texts.interview, desc: texts.interviewLine },
];

export default function KycAdvancedPage() {
  const t = useText(textRule);
  return (
    <Page title={t(texts.title)} leading={<IconTile icon={Gem} size="sm" />} backFallback={KYC_PATHS.hub}>
      <p className="text-muted">{t(texts.note)}</p>
      <div className="grid grid-cols-1 gap-2.5 sm:grid-cols-2">
        {CHECKS.map(({ icon, title, desc }) => (
          <LockedFeatureTile key={title.en} icon={icon} title={t(title)} desc={t(desc)} />
        ))}
      </div>
      <Card variant="accent" className="flex flex-col items-start gap-1">
        <CardTitle>{t(texts.contact)}</CardTitle>
        <CardDescription>{t(texts.contactLine)}</CardDescription>
        <a
          href={`mailto:${settings.supportEmail}`}
          className="touch-target relative font-medium text-accent underline"
        >
          {settings.supportEmail}
        </a>
      </Card>
    </Page>
  );
}
