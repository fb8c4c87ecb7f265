/*
 * Edits an event's theme inside a collapsible card, with one text input per term, a flag checkbox
 * and JSON text areas for the lists. It holds no state: each accepted edit builds a new theme and
 * hands it to onChange, and the fields show whatever theme the parent passes back. Theme values
 * are loose JSON, so each control converts its own value for display, and a missing one shows as
 * empty, unchecked or [].
 */
import { ChevronDown } from "lucide-react";
import * as z from "zod/mini";
import { parseJson } from "@/platform/text/parseJson";
import { Card, CardDescription } from "@/ui/content/Card";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import type { ThemeConfig } from "../form/eventForm";

/**
 * Each key is written into the theme as it stands, so it must match the field names that the
 * presets use. The example is a placeholder and is not saved.
 */
const TERMS = [
  { key: "term_event", label: "赛事术语 (中)", example: "选美大赛 / 才艺大赛" },
  { key: "term_event_en", label: "赛事术语 (En)", example: "Pageant" },
  { key: "term_contestant", label: "参赛者术语 (中)", example: "选手 / 歌手" },
  { key: "term_contestant_en", label: "参赛者术语 (En)", example: "Contestant" },
  { key: "term_register_cta", label: "报名按钮 (中)", example: "参赛报名" },
  { key: "term_register_cta_en", label: "报名按钮 (En)", example: "Register" },
  { key: "term_attribute_label", label: "属性 label (中)", example: "国家 / 才艺类型" },
  { key: "term_attribute_label_en", label: "属性 label (En)", example: "Country" },
  { key: "term_number_prefix", label: "编号前缀", example: "#" },
  { key: "icon_event", label: "赛事 emoji", example: "👑 / 🎭 / 🎤" },
  { key: "icon_contestant", label: "参赛者 emoji", example: "🌍 / 🎨" },
];

/**
 * Lists are shown and typed as JSON, since their items can be plain strings or objects with
 * several fields.
 */
const LISTS = [
  { key: "kb_questions", label: "KB 问题 (JSON 数组)" },
  { key: "interaction_tiers", label: "互动层级 (JSON 数组)" },
];

/**
 * Checks that the text holds an array, not what its items look like.
 */
const anyList = z.array(z.json());

/**
 * The parent owns the theme and must pass the changed one back, or the inputs keep showing the old
 * values.
 */
interface PageantThemeEditorProps {
  theme: ThemeConfig;
  onChange(theme: ThemeConfig): void;
}

export function PageantThemeEditor({ theme, onChange }: PageantThemeEditorProps) {
  // Copies the theme and replaces one key, so keys that have no control here survive. Clearing an
  // input stores "" and does not remove the key.
  const set = (key: string, value: ThemeConfig[string]) => onChange({ ...theme, [key]: value });

  function setList(key: string, typed: string) {
    const list = parseJson(typed, anyList);
    // An empty array is truthy, so typing [] does store an empty list.
    if (list) set(key, list);
  }

  return (
    <Card padding="none">
      <details className="group">
        <summary className="flex min-h-12 cursor-pointer items-center justify-between px-4 font-medium -outline-offset-2">
          主题配置(高级)
          <ChevronDown
            aria-hidden
            className="size-4 text-subtle transition-transform group-open:rotate-180"
          />
        </summary>
        <div className="flex flex-col gap-4 px-4 pb-4">
          <CardDescription>选择赛事类型后自动套用默认配置;以下任何字段均可手动覆盖。</CardDescription>
          <div className="grid grid-cols-2 gap-4">
            {TERMS.map(({ key, label, example }) => (
              <Field key={key} label={label}>
                <Input
                  placeholder={example}
                  value={String(theme[key] ?? "")}
                  onChange={(event) => set(key, event.target.value)}
                />
              </Field>
            ))}
          </div>
          <Checkbox
            label="显示国家旗"
            checked={theme.show_country_flag === true}
            onCheckedChange={(checked) => set("show_country_flag", checked)}
          />
          {LISTS.map(({ key, label }) => (
            <Field key={key} label={label}>
              <Textarea
                rows={8}
                spellCheck={false}
                className="font-mono"
                value={JSON.stringify(theme[key] ?? [], null, 2)}
                onChange={(event) => setList(key, event.target.value)}
              />
            </Field>
          ))}
        </div>
      </details>
    </Card>
  );
}
