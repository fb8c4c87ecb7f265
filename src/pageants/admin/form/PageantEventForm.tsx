/*
 * Draws the form in which an event is created or edited, working on a draft that the calling page
 * owns. Inputs write their changes to the draft through edit, and each render checks the whole
 * draft against eventFormSchema. Submitting either passes the checked columns to the caller or
 * reveals the errors and moves the focus to the first of them. While the draft holds no theme, the
 * form shows one derived from the event type and submits that.
 */
import { useQuery } from "@tanstack/react-query";
import { type ReactNode, useId, useRef, useState } from "react";
import { flushSync } from "react-dom";
import * as z from "zod/mini";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import type { Draft } from "@/core/editing/useDraft";
import { typedNumberQuery } from "@/core/identity/findByNumber";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { Textarea } from "@/ui/forms/Textarea";
import { Page } from "@/ui/frame/Page";
import { Section } from "@/ui/frame/Section";
import { LONGEST } from "../../../../supabase/functions/_shared/catalogues/textLimits";
import type { PageantEvent } from "../../events/api";
import { LIST_PATH } from "../paths";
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

/**
 * The order here is the order of the fields on the page. The names also serve as keys into the
 * draft, the labels and the errors, and each field is drawn as required.
 */
const DATES = [
  "registration_starts_at",
  "registration_ends_at",
  "voting_starts_at",
  "voting_ends_at",
  "finals_at",
] as const;

/**
 * Each mode is a key of draft.voting_modes with a switch of its own, so several can be on at once.
 */
const MODES = [
  { mode: "free", label: "🆓 免费投票(每日限额,引流基础)" },
  { mode: "paid", label: "💰 付费投票(Quon / 信用卡 / PayPal)" },
  { mode: "package", label: "📦 套餐投票($10=100 票, $50=600 票)" },
  { mode: "lottery", label: "🎰 抽奖投票(每次付费投票送抽奖)" },
  { mode: "engagement", label: "🤖 Avatar 互动转票(粉丝互动 → engagement → votes)" },
] as const;

/**
 * A className given by the caller replaces the default instead of adding to it, so it has to bring
 * its own gap, as the group of dates does with gap-4 beside its columns.
 */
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

/** What the form calls its fields. */
const LABELS: Record<keyof EventFormValues, string> = {
  name: "赛事名称",
  slug: "slug (URL 标识)",
  contest_type: "赛事类型",
  description: "赛事描述",
  cover_url: "封面图 URL",
  status: "赛事状态",
  registration_starts_at: "注册开始",
  registration_ends_at: "注册截止",
  voting_starts_at: "投票开始",
  voting_ends_at: "投票截止",
  finals_at: "决赛日",
  organizer_zumi_number: "组委会 Zumi 号",
  theme_config: "主题配置",
  voting_modes: "投票模式",
};

/**
 * The draft's fields that typed can bind to a text input. The type, status, theme and voting modes
 * are not among them, because their controls report a value and not a change event.
 */
type TextField =
  (typeof DATES)[number] | "name" | "slug" | "description" | "cover_url" | "organizer_zumi_number";

interface PageantEventFormProps {
  title: string;
  event: Draft<Partial<PageantEvent>, EventFormValues>;
  /**
   * Disables the slug input. The edit page sets it, since the path of the public page is made from
   * the slug.
   */
  slugLocked?: boolean;
  submitLabel: string;
  isSubmitting: boolean;
  /**
   * Called only with a draft that passed the check, and with the schema's output rather than the
   * raw form values.
   */
  onSubmit(event: EventColumns): void;
}

/** The page on which an event is written. */
export function PageantEventForm({
  title,
  event,
  slugLocked,
  submitLabel,
  isSubmitting,
  onSubmit,
}: PageantEventFormProps) {
  const { draft, edit } = event;
  const stored = draft.theme_config;
  // An empty object counts as no theme chosen. The theme for the type is worked out on each render
  // and not written to the draft, so merely opening the form edits nothing.
  const theme = Object.keys(stored).length > 0 ? stored : themeForType(draft.contest_type, stored);

  // Looks up the organizer while the number is being typed, for the hint under the field alone. A
  // number without a match adds no name there, and the result takes no part in the check of the
  // draft.
  const organizer = useQuery(typedNumberQuery(normalizeCallNumber(draft.organizer_zumi_number))).data;

  // The submit button stands in the page's footer, outside the form element, and this id is what
  // ties the two together.
  const formId = useId();
  const form = useRef<HTMLFormElement>(null);
  // False until a submit has failed, so a fresh form does not greet its user with errors. After
  // that it stays true, and the messages follow each change to the draft.
  const [showsErrors, setShowsErrors] = useState(false);
  // Checked on each render, so submit can use the result for the draft on screen without checking
  // again.
  const checked = eventFormSchema.safeParse(draft);
  const errors = showsErrors && checked.error ? z.flattenError(checked.error).fieldErrors : {};

  function submit() {
    // The shown theme takes the place of the draft's. Without this, an event whose theme was never
    // touched would be submitted with an empty one, although the form had displayed another.
    if (checked.success) return onSubmit({ ...checked.data, theme_config: theme });
    // The errors must be in the DOM before the next line looks for them. An ordinary state update
    // would be rendered only after this function had ended, and on the first failed submit no
    // field would be marked yet.
    flushSync(() => setShowsErrors(true));
    // querySelector takes the first match in document order, which is the topmost marked field; if
    // none is marked, the focus stays where it is.
    form.current?.querySelector<HTMLElement>("[aria-invalid=true]")?.focus();
  }

  // Gives an input its value and its change handler for the draft field of that name:
  // typed("slug") shows draft.slug and writes only slug back. A null or undefined value becomes an
  // empty string, which keeps the input controlled by React.
  const typed = (name: TextField) => ({
    value: draft[name] ?? "",
    onChange: ({ target }: { target: { value: string } }) => edit({ [name]: target.value }),
  });

  // A new type and its theme go into one edit, and themeForType is given the theme on show, not
  // the perhaps empty one in the draft. A voting mode is changed in a copy of voting_modes, so the
  // other modes keep their values, and whatever the checkbox reports other than true counts as
  // off.
  return (
    <Page
      title={title}
      alwaysBackTo={LIST_PATH}
      footer={
        <>
          {/* A colleague may have changed every field, and the form stays in sight. */}
          <div className="max-h-[45dvh] overflow-y-auto empty:hidden">
            <ConflictNotice draft={event} labels={LABELS} />
          </div>
          <Button block type="submit" form={formId} size="lg" loading={isSubmitting}>
            {isSubmitting ? "处理中..." : submitLabel}
          </Button>
        </>
      }
    >
      <Form id={formId} ref={form} className="gap-6" onSubmit={submit}>
        <Group title="基本信息">
          <Field label={LABELS.name} error={errors.name} required>
            <Input
              maxLength={LONGEST.pageant_events.name}
              placeholder="由创建者自由填写"
              {...typed("name")}
            />
          </Field>
          <Field
            label={LABELS.slug}
            hint={slugLocked && "slug 不可修改(公开 URL 已建立)"}
            error={errors.slug}
            required
          >
            <Input
              maxLength={LONGEST.pageant_events.slug}
              placeholder="e.g. my-event-2026"
              disabled={slugLocked}
              {...typed("slug")}
            />
          </Field>
          <Field label={LABELS.contest_type} required>
            <Select
              options={TYPE_CHOICES}
              value={draft.contest_type}
              onValueChange={(type) => edit({ contest_type: type, theme_config: themeForType(type, theme) })}
            />
          </Field>
          <Field label={LABELS.description}>
            <Textarea rows={3} maxLength={LONGEST.pageant_events.description} {...typed("description")} />
          </Field>
          <Field label={LABELS.cover_url}>
            <Input
              inputMode="url"
              maxLength={LONGEST.pageant_events.cover_url}
              placeholder="https://..."
              {...typed("cover_url")}
            />
          </Field>
          <Field label={LABELS.status} hint="需手动切换：以下时间中，仅「投票截止」会自动生效">
            <Select
              options={STATUS_CHOICES}
              value={draft.status}
              onValueChange={(status) => edit({ status })}
            />
          </Field>
        </Group>

        <Group title="赛事时间" className="gap-4 sm:grid-cols-2">
          {DATES.map((name) => (
            <Field key={name} label={LABELS[name]} error={errors[name]} required>
              <Input type="datetime-local" max="9999-12-31T23:59" {...typed(name)} />
            </Field>
          ))}
        </Group>

        <Group title="组委会信息(可选)">
          <Field
            label={LABELS.organizer_zumi_number}
            hint={[organizer?.display_name, "V3.1 §1 分账时 organizer 分成会进此 Zumi 号 QuonWallet"]
              .filter(Boolean)
              .join(" · ")}
          >
            <Input
              inputMode="numeric"
              maxLength={20}
              placeholder="21188888888"
              {...typed("organizer_zumi_number")}
            />
          </Field>
        </Group>

        <Section title={LABELS.theme_config}>
          <PageantThemeEditor theme={theme} onChange={(theme_config) => edit({ theme_config })} />
        </Section>

        <Group title="投票模式(可叠加)" className="gap-1">
          {MODES.map(({ mode, label }) => (
            <Checkbox
              key={mode}
              label={label}
              checked={draft.voting_modes[mode]}
              onCheckedChange={(allowed) =>
                edit({ voting_modes: { ...draft.voting_modes, [mode]: allowed === true } })
              }
            />
          ))}
        </Group>
      </Form>
    </Page>
  );
}
