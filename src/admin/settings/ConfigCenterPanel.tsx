import { useQuery } from "@tanstack/react-query";
import { Lock } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { QueryView } from "@/ui/frame/QueryView";
import { type Setting, settingsQuery } from "../panelKit/data/api";
import { describeSetting, valueWithUnit } from "../panelKit/data/settingValues";
import { MetaLine, Mono } from "../panelKit/display/layout";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { ConfigEditDialog } from "./ConfigEditDialog";
import { FoldingGroup } from "./FoldingGroup";
import { CATEGORY_LABELS, texts } from "./texts";

export default function ConfigCenterPanel() {
  const t = useConsoleText();
  const settings = useQuery(settingsQuery());
  const [editedKey, setEditedKey] = useState<string>();
  const edited = settings.data?.find(({ key }) => key === editedKey);

  return (
    <>
      <Alert role="note" variant="accent">
        {t(texts.configNote)}
      </Alert>
      <QueryView query={settings}>
        {(rows) =>
          [...new Set(rows.map(({ category }) => category))]
            .sort((a, b) => a.localeCompare(b))
            .map((category) => {
              const members = rows.filter((row) => row.category === category);
              const label = CATEGORY_LABELS[category];
              return (
                <FoldingGroup
                  key={category}
                  title={label ? t(label) : category}
                  count={members.length}
                  aside={category}
                  startsOpen
                >
                  {members.map((row) => (
                    <SettingRow key={row.key} setting={row} onEdit={() => setEditedKey(row.key)} />
                  ))}
                </FoldingGroup>
              );
            })
        }
      </QueryView>
      {edited && <ConfigEditDialog setting={edited} onClose={() => setEditedKey(undefined)} />}
    </>
  );
}

function SettingRow({ setting, onEdit }: { setting: Setting; onEdit(): void }) {
  const t = useConsoleText();
  return (
    <ListRow
      title={<Mono>{setting.key}</Mono>}
      description={
        <>
          <span className="line-clamp-2">{t(describeSetting(setting))}</span>
          <MetaLine>
            <span className="line-clamp-2 font-semibold text-accent tabular-nums">
              {valueWithUnit(setting)}
            </span>
            <span className="text-subtle text-xs">[{setting.value_type}]</span>
            {setting.needs_dual_sig && (
              <Badge variant="warning" icon={Lock}>
                {t(texts.dualSig)}
              </Badge>
            )}
          </MetaLine>
        </>
      }
      trailing={
        <Button
          size="sm"
          variant="secondary"
          aria-label={`${t(words.edit)} ${setting.key}`}
          disabled={setting.needs_dual_sig}
          onClick={onEdit}
        >
          {t(words.edit)}
        </Button>
      }
    />
  );
}
