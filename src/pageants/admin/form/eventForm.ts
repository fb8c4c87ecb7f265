/*
 * Converts an event between what is stored, what a form edits and what is saved. formValuesOf
 * fills the form from a stored event or from nothing; eventFormSchema then checks the typed
 * values, trimming text and turning local times into UTC. The theme stays outside the schema and
 * travels beside it as loose JSON.
 */
import * as z from "zod/mini";
import { toDateTimeLocal } from "@/core/format/dates";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import type { PageantEvent } from "../../events/api";

export const STATUS_CHOICES = [
  { value: "upcoming", label: "即将开放" },
  { value: "registration", label: "选手注册中" },
  { value: "voting", label: "拉票期" },
  { value: "finals", label: "决赛中" },
  { value: "ended", label: "已结束" },
];

const contestType = z.enum(["pageant", "talent", "singing", "presidential", "general"]);
export type ContestType = z.infer<typeof contestType>;

const themeConfig = z.record(z.string(), z.json());
/** A theme as it is stored: any of its fields may be missing. */
export type ThemeConfig = z.infer<typeof themeConfig>;

/**
 * A missing or non-boolean switch reads as true, so {} allows all five modes and an explicit false
 * is needed to turn one off.
 */
const allowed = z.catch(z.boolean(), true);
const votingModes = z.object({
  free: allowed,
  paid: allowed,
  package: allowed,
  lottery: allowed,
  engagement: allowed,
});

/**
 * Trimming runs before the length check, so text made of spaces is refused as empty.
 */
const required = z.string().check(z.trim(), z.minLength(1, "必填"));
const optional = z.pipe(
  z.string().check(z.trim()),
  z.transform((text) => text || null),
);
/**
 * A date-time without an offset is read in the browser's time zone: 20:00 typed at UTC+8 becomes
 * 12:00Z.
 */
const instant = z.pipe(
  required,
  z.transform((local) => new Date(local).toISOString()),
);

/** Each period of an event, from its first to its last moment. */
const PERIODS = [
  ["registration_starts_at", "registration_ends_at"],
  ["voting_starts_at", "voting_ends_at"],
] as const;

/**
 * The period checks compare parsed values, which are UTC strings of one format, so text order is
 * time order. Equal start and end pass, and an error lands on the end field.
 */
export const eventFormSchema = z
  .object({
    name: required,
    slug: required,
    contest_type: contestType,
    status: z.string(),
    description: optional,
    cover_url: optional,
    registration_starts_at: instant,
    registration_ends_at: instant,
    voting_starts_at: instant,
    voting_ends_at: instant,
    finals_at: instant,
    organizer_zumi_number: z.pipe(
      z.string(),
      z.transform((typed) => normalizeCallNumber(typed) || null),
    ),
    voting_modes: votingModes,
  })
  .check(
    ...PERIODS.map(([start, end]) =>
      z.refine<Record<typeof start | typeof end, string>>((event) => event[start] <= event[end], {
        path: [end],
        error: "截止时间不能早于开始时间",
      }),
    ),
  );

/**
 * Parsing strips keys the schema lacks, so theme_config has to be added back to the parsed
 * columns.
 */
type WithTheme<Fields> = Fields & { theme_config: ThemeConfig };
export type EventFormValues = WithTheme<z.input<typeof eventFormSchema>>;
export type EventColumns = WithTheme<z.output<typeof eventFormSchema>>;

/**
 * An unknown contest type becomes "general", while a theme that is not an object makes the parse
 * throw.
 */
export function formValuesOf(event: Partial<PageantEvent>): EventFormValues {
  return {
    name: event.name ?? "",
    slug: event.slug ?? "",
    contest_type: contestType.safeParse(event.contest_type).data ?? "general",
    status: event.status ?? "upcoming",
    description: event.description ?? "",
    cover_url: event.cover_url ?? "",
    registration_starts_at: toDateTimeLocal(event.registration_starts_at),
    registration_ends_at: toDateTimeLocal(event.registration_ends_at),
    voting_starts_at: toDateTimeLocal(event.voting_starts_at),
    voting_ends_at: toDateTimeLocal(event.voting_ends_at),
    finals_at: toDateTimeLocal(event.finals_at),
    organizer_zumi_number: event.organizer_zumi_number ?? "",
    voting_modes: votingModes.parse(event.voting_modes ?? {}),
    theme_config: themeConfig.parse(event.theme_config ?? {}),
  };
}

export const EMPTY_CONTEST_FORM = formValuesOf({});
