import { Download } from "lucide-react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Switch } from "@/ui/forms/Switch";
import { confirm } from "@/ui/overlays/confirm";
import { SettingCard } from "../SettingCard";
import { texts } from "./texts";

export function PrivacyTab() {
  const t = useText();

  async function wipe() {
    for (const question of texts.wipeQuestions) {
      if (!(await confirm({ title: t(question), confirmLabel: t(texts.wipeNow), danger: true }))) return;
    }
    toast(t(texts.wipeSoon), { description: t(texts.notWiped) });
  }

  return (
    <>
      <SettingCard title={t(texts.privacy)}>
        <Switch checked disabled label={t(texts.neverStored)} description={t(texts.neverStoredNote)} />
        <Switch
          checked={false}
          label={t(texts.encrypted)}
          description={t(texts.encryptedNote)}
          onCheckedChange={() => toast(t(texts.comingSoon))}
        />
        <p className="text-muted text-xs">{t(texts.noTraining)}</p>
      </SettingCard>
      <SettingCard title={t(texts.export)} note={t(texts.exportNote)}>
        <Button variant="secondary" icon={Download} onClick={() => toast(t(texts.exportSoon))}>
          {t(texts.exportButton)}
        </Button>
      </SettingCard>
      <SettingCard
        title={t(texts.wipe)}
        note={t(texts.wipeNote)}
        className="border-danger/30 [&_h2]:text-danger"
      >
        <Button variant="danger-soft" onClick={wipe}>
          {t(texts.wipeButton)}
        </Button>
      </SettingCard>
      <Button variant="link" onClick={() => toast(t(texts.overviewSoon))}>
        {t(texts.overview)}
      </Button>
    </>
  );
}
