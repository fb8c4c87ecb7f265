import { useQuery } from "@tanstack/react-query";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { useText } from "@/core/language/useText";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Input } from "@/ui/forms/Input";
import { Slider } from "@/ui/forms/Slider";
import { Switch } from "@/ui/forms/Switch";
import { QueryView } from "@/ui/frame/QueryView";
import { type EmailPreferences, preferencesQuery, savePreferences } from "../api";
import { SaveButton } from "../SaveButton";
import { SettingCard } from "../SettingCard";
import { settingsTexts } from "../texts";
import { PRIORITY_THRESHOLD_OPTIONS, TYPE_FILTER_OPTIONS, texts } from "./texts";

export function TrafficTab({ userId }: { userId: string | null }) {
  const preferences = useQuery(preferencesQuery(userId));
  return (
    <QueryView query={preferences}>{(stored) => <TrafficForm userId={userId} stored={stored} />}</QueryView>
  );
}

function TrafficForm({ userId, stored }: { userId: string | null; stored: EmailPreferences }) {
  const t = useText();
  const preferences = useDraft(stored);
  const { draft: rules, edit: change } = preferences;

  const timeInput = (field: "active_hours_start" | "active_hours_end") => (
    <Input
      type="time"
      className="min-w-0 flex-1"
      aria-label={t(texts[field])}
      value={rules[field].slice(0, 5)}
      onChange={({ target: { value } }) => change({ [field]: value.length === 5 ? `${value}:00` : value })}
    />
  );

  function toggleType(type: string) {
    const others = rules.type_filters.filter((other) => other !== type);
    change({ type_filters: rules.type_filters.includes(type) ? others : [...others, type] });
  }

  return (
    <>
      <SettingCard title={t(texts.dailyLimit)} figure={rules.daily_limit} note={t(texts.dailyLimitNote)}>
        <Slider
          label={t(texts.dailyLimit)}
          max={100}
          value={rules.daily_limit}
          onValueChange={(daily_limit) => change({ daily_limit })}
        />
      </SettingCard>
      <SettingCard title={t(texts.activeHours)} note={t(texts.activeHoursNote)}>
        <div className="flex items-center gap-2 text-muted">
          {timeInput("active_hours_start")}~{timeInput("active_hours_end")}
        </div>
      </SettingCard>
      <SettingCard title={t(texts.threshold)}>
        <SegmentedControl
          label={t(texts.threshold)}
          value={rules.priority_threshold}
          onValueChange={(priority_threshold) => change({ priority_threshold })}
          options={PRIORITY_THRESHOLD_OPTIONS.map(({ value, label }) => ({ value, label: t(label) }))}
        />
      </SettingCard>
      <Card className="flex flex-col gap-3">
        <Switch
          label={t(texts.weekendMode)}
          description={t(texts.weekendModeNote)}
          checked={rules.weekend_mode}
          onCheckedChange={(weekend_mode) => change({ weekend_mode })}
        />
        {userId && rules.weekend_mode !== stored.weekend_mode && (
          <Alert variant="warning">{t(settingsTexts.unsaved)}</Alert>
        )}
      </Card>
      <SettingCard title={t(texts.typeFilters)}>
        <div className="grid grid-cols-2 gap-x-3">
          {TYPE_FILTER_OPTIONS.map(({ value, label }) => (
            <Checkbox
              key={value}
              label={t(label)}
              checked={rules.type_filters.includes(value)}
              onCheckedChange={() => toggleType(value)}
            />
          ))}
        </div>
      </SettingCard>
      <ConflictNotice
        draft={preferences}
        labels={{
          daily_limit: t(texts.dailyLimit),
          active_hours_start: t(texts.active_hours_start),
          active_hours_end: t(texts.active_hours_end),
          priority_threshold: t(texts.threshold),
          weekend_mode: t(texts.weekendMode),
          type_filters: t(texts.typeFilters),
        }}
      />
      <SaveButton
        userId={userId}
        save={(id) => savePreferences(id, preferences.toSave(rules))}
        queryKey={preferencesQuery(userId).queryKey}
        onSaved={preferences.saved}
      />
    </>
  );
}
