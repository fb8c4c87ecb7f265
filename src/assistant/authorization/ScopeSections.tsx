import { useQuery } from "@tanstack/react-query";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Checkbox } from "@/ui/forms/Checkbox";
import { RadioGroup, RadioGroupItem } from "@/ui/forms/RadioGroup";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { executableAppsQuery } from "./api";
import { appCatalogEntry } from "./appCatalogue";
import { countsAsHighRisk } from "./executableApps";
import type { GrantFormProps } from "./grantForm";
import { textRule, AUTHORIZATION_DIALOG_TEXTS as texts } from "./texts";

const UPCOMING_ASSET_SCOPES = ["USDT", "USDC", "BTC", "ETH"];

export function AssetScopeSection() {
  const t = useText(textRule);
  return (
    <Section title={t(texts.assetsHeader)}>
      <Card variant="inset" className="grid grid-cols-2 gap-x-2 py-2 text-xs sm:text-sm">
        <Checkbox checked disabled className="col-span-2" label={t(texts.assetsQuon)} />
        {UPCOMING_ASSET_SCOPES.map((asset) => (
          <Checkbox key={asset} checked={false} disabled label={`${asset} ${t(texts.assetsLocked)}`} />
        ))}
      </Card>
    </Section>
  );
}

export function AppScopeSection({ form, onChange }: GrantFormProps) {
  const executable = useQuery(executableAppsQuery);
  const t = useText(textRule);
  return (
    <Section title={t(texts.appsHeader)}>
      <RadioGroup
        aria-label={t(texts.appsHeader)}
        value={form.allApps ? "all" : "pick"}
        onValueChange={(mode) => onChange({ allApps: mode === "all" })}
      >
        <RadioGroupItem card value="all" label={t(texts.appsAll)} description={t(texts.appsAllHint)} />
        <RadioGroupItem card value="pick" label={t(texts.appsPick)} />
      </RadioGroup>
      <QueryView query={executable} empty={null}>
        {(apps) => (
          <Card variant="inset" className="grid gap-x-6 py-2 text-sm sm:grid-cols-2">
            {apps.map(({ app_id }) => (
              <AppChoice
                key={app_id}
                appId={app_id}
                highRisk={countsAsHighRisk(app_id, apps)}
                form={form}
                onChange={onChange}
              />
            ))}
          </Card>
        )}
      </QueryView>
    </Section>
  );
}

function AppChoice({
  appId,
  highRisk,
  form,
  onChange,
}: GrantFormProps & { appId: string; highRisk: boolean }) {
  const t = useText(textRule);
  const app = appCatalogEntry(appId);
  const tooRisky = highRisk && form.riskLevel === "conservative";
  const others = form.pickedApps.filter((picked) => picked !== appId);

  return (
    <div title={tooRisky ? t(texts.errConservativeHighRisk) : undefined}>
      <Checkbox
        disabled={form.allApps || tooRisky}
        checked={form.pickedApps.includes(appId)}
        onCheckedChange={(picked) => onChange({ pickedApps: picked ? [...others, appId] : others })}
        label={
          <span className="flex items-center gap-2">
            <span aria-hidden className="w-5 text-center">
              {app.icon}
            </span>
            {t(app)}
            {highRisk && <Badge variant="danger">{t(texts.highRisk)}</Badge>}
          </span>
        }
      />
    </div>
  );
}
