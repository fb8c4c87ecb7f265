/*
 * Shows one setting with its description, current value and key, and opens a form under it for
 * editing. The key comes separately from the row, so a setting that the database lacks still gets
 * its line, with a disabled button that says so.
 */
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import type { ConfigRow } from "./api";
import { ConfigForm } from "./ConfigForm";
import { textRule, texts } from "./texts";

export function ConfigEntry({ configKey, row }: { configKey: string; row: ConfigRow | undefined }) {
  const t = useText(textRule);
  // Each entry keeps its own flag, so several forms can be open at once. Closing unmounts the
  // form, and a reason typed there is gone. The value above uses `??`, so 0 is shown as 0 and only
  // null or a missing row becomes a dash.
  const [isEditing, setEditing] = useState(false);
  return (
    <fieldset aria-label={configKey} className="flex min-w-0 flex-col gap-3 px-4 py-3">
      <div className="flex flex-wrap items-center gap-x-3">
        <p className="line-clamp-2 min-w-0 flex-1 font-medium text-sm">
          {row && t({ en: row.description_en, zh: row.description_cn })}
        </p>
        <div className="shrink-0 text-right">
          <p className="text-2xs text-subtle">{t(texts.current)}</p>
          <p className="font-semibold tabular-nums">
            {row?.value_num ?? "—"} <span className="font-normal text-muted text-xs">{row?.unit}</span>
          </p>
        </div>
        {!isEditing && (
          <Button variant="link" size="sm" disabled={!row} onClick={() => setEditing(true)}>
            {t(row ? texts.edit : texts.missing)}
          </Button>
        )}
        <p className="w-full break-all font-mono text-2xs text-subtle">{configKey}</p>
      </div>
      {isEditing && row && <ConfigForm row={row} onClose={() => setEditing(false)} />}
    </fieldset>
  );
}
