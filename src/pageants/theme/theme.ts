import { useMemo } from "react";
import * as z from "zod/mini";
import type { Text } from "@/core/language/text";

const word = (fallback: string) => z.catch(z.string(), fallback);

const tierSchema = z.object({ type: word(""), label: z.string(), price_quon: z.number(), unit: word("") });

/** Each field falls back by itself, when it is missing or of the wrong kind. */
const themeSchema = z.object({
  term_event: word("赛事"),
  term_event_en: word("Contest"),
  term_contestant: word("参赛者"),
  term_contestant_en: word("Contestant"),
  term_register_cta: word("报名"),
  term_register_cta_en: word("Register"),
  term_attribute_label: word("属性"),
  term_attribute_label_en: word("Attribute"),
  term_number_prefix: word("#"),
  icon_event: word("🏆"),
  icon_contestant: word("👤"),
  /** Whether a contestant's attribute is a country, or else free text. */
  show_country_flag: z.catch(z.boolean(), false),
  kb_questions: z.catch(z.array(z.string()), []),
  interaction_tiers: z.catch(z.array(tierSchema), []),
});

/** The terms and options by which one event names things. */
export type PageantTheme = z.infer<typeof themeSchema>;

export const DEFAULT_PAGEANT_THEME = themeSchema.parse({});

export const readTheme = (config: unknown) => themeSchema.safeParse(config).data ?? DEFAULT_PAGEANT_THEME;

export const usePageantTheme = (config: unknown) => useMemo(() => readTheme(config), [config]);

export const termOf = (theme: PageantTheme, term: "event" | "attribute_label"): Text => ({
  en: theme[`term_${term}_en`],
  zh: theme[`term_${term}`],
});
