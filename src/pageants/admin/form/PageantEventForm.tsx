import { type ReactNode, useState } from "react";
import { Controller } from "react-hook-form";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Form } from "@/ui/forms/Form";
import { FormField } from "@/ui/forms/FormField";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { Textarea } from "@/ui/forms/Textarea";
import { useZodForm } from "@/ui/forms/useZodForm";
import { Section } from "@/ui/frame/Section";
import { LONGEST } from "../../../../supabase/functions/_shared/catalogues/textLimits";
import { PageantThemeEditor } from "../theme/PageantThemeEditor";
import { themeForType } from "../theme/presets";
import { type EventColumns, type EventFormValues, eventFormSchema, STATUS_CHOICES } from "./eventForm";

const TYPE_CHOICES = [
  { value: "pageant", label: "选美比赛" },
  { value: "talent", label: "才艺比赛" },
  { value: "singing", label: "歌咏比赛" },
  { value: "presidential", label: "总统竞选" },
  { value: "general", label: "通用比赛" },
] as const;

const DATES = [
  { name: "registration_starts_at", label: "注册开始" },
  { name: "registration_ends_at", label: "注册截止" },
  { name: "voting_starts_at", label: "投票开始" },
  { name: "voting_ends_at", label: "投票截止" },
  { name: "finals_at", label: "决赛日" },
] as const;

const MODES = [
  { mode: "free", label: "🆓 免费投票(每日限额,引流基础)" },
  { mode: "paid", label: "💰 付费投票(Quon / 信用卡 / PayPal)" },
  { mode: "package", label: "📦 套餐投票($10=100 票, $50=600 票)" },
  { mode: "lottery", label: "🎰 抽奖投票(每次付费投票送抽奖)" },
  { mode: "engagement", label: "🤖 Avatar 互动转票(粉丝互动 → engagement → votes)" },
] as const;

function Group({
  title,
  className = "gap-4",
  children,
}: {
  title: string;
  className?: string;
  children: ReactNode;
}) {
  return (
    <Section title={title}>
      <Card className={`grid ${className}`}>{children}</Card>
    </Section>
  );
}

interface PageantEventFormProps {
  initial: EventFormValues;
  slugLocked?: boolean;
  submitLabel: string;
  isSubmitting: boolean;
  onSubmit(event: EventColumns): void;
}

export function PageantEventForm({
  initial,
  slugLocked,
  submitLabel,
  isSubmitting,
  onSubmit,
}: PageantEventFormProps) {
  const { theme_config: stored, ...defaultValues } = initial;
  const form = useZodForm(eventFormSchema, { defaultValues });
  const [theme, setTheme] = useState(() =>
    Object.keys(stored).length > 0 ? stored : themeForType(initial.contest_type, stored),
  );

  return (
    <Form
      className="gap-6"
      onSubmit={form.handleSubmit((fields) => onSubmit({ ...fields, theme_config: theme }))}
    >
      <Group title="基本信息">
        <FormField form={form} name="name" label="赛事名称" required>
          {(field) => (
            <Input maxLength={LONGEST.pageant_events.name} placeholder="由创建者自由填写" {...field} />
          )}
        </FormField>
        <FormField
          form={form}
          name="slug"
          label="slug (URL 标识)"
          hint={slugLocked && "slug 不可修改(公开 URL 已建立)"}
          required
        >
          {(field) => (
            <Input
              maxLength={LONGEST.pageant_events.slug}
              placeholder="e.g. my-event-2026"
              {...field}
              disabled={slugLocked}
            />
          )}
        </FormField>
        <FormField form={form} name="contest_type" label="赛事类型" required>
          {(field) => (
            <Select
              options={TYPE_CHOICES}
              value={field.value}
              onValueChange={(type) => {
                field.onChange(type);
                setTheme(themeForType(type, theme));
              }}
            />
          )}
        </FormField>
        <FormField form={form} name="description" label="赛事描述">
          {(field) => <Textarea rows={3} maxLength={LONGEST.pageant_events.description} {...field} />}
        </FormField>
        <FormField form={form} name="cover_url" label="封面图 URL">
          {(field) => (
            <Input
              inputMode="url"
              maxLength={LONGEST.pageant_events.cover_url}
              placeholder="https://..."
              {...field}
            />
          )}
        </FormField>
        <FormField form={form} name="status" label="赛事状态">
          {(field) => <Select options={STATUS_CHOICES} value={field.value} onValueChange={field.onChange} />}
        </FormField>
      </Group>

      <Group title="赛事时间" className="gap-4 sm:grid-cols-2">
        {DATES.map(({ name, label }) => (
          <FormField key={name} form={form} name={name} label={label} required>
            {(field) => <Input type="datetime-local" max="9999-12-31T23:59" {...field} />}
          </FormField>
        ))}
      </Group>

      <Group title="组委会信息(可选)">
        <FormField
          form={form}
          name="organizer_zumi_number"
          label="组委会 Zumi 号"
          hint="V3.1 §1 分账时 organizer 分成会进此 Zumi 号 QuonWallet"
        >
          {(field) => <Input inputMode="numeric" maxLength={20} placeholder="21188888888" {...field} />}
        </FormField>
      </Group>

      <Section title="主题配置">
        <PageantThemeEditor theme={theme} onChange={setTheme} />
      </Section>

      <Group title="投票模式(可叠加)" className="gap-1">
        {MODES.map(({ mode, label }) => (
          <Controller
            key={mode}
            control={form.control}
            name={`voting_modes.${mode}`}
            render={({ field }) => (
              <Checkbox label={label} checked={field.value} onCheckedChange={field.onChange} />
            )}
          />
        ))}
      </Group>

      <Button block type="submit" size="lg" loading={isSubmitting}>
        {isSubmitting ? "处理中..." : submitLabel}
      </Button>
    </Form>
  );
}
