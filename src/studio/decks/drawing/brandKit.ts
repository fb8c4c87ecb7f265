/*
 * Turns whatever a project holds as its brand into a complete kit. Each field falls back to its
 * own default when it is missing or of the wrong type, so one bad value does not cost the user the
 * others.
 */
import * as z from "zod/mini";
import { settings } from "@/core/settings";

const DEFAULT_BRAND_KIT = {
  logo_url: null,
  company_name: "Zumi Chat",
  presenter_name: null,
  footer_text: settings.wordmark,
  show_logo_top_right: true,
  show_footer: true,
};

/**
 * An empty name or footer counts as unusable, and so gives way to the default.
 */
const filledText = z.string().check(z.minLength(1));

const brandSchema = z.object({
  logo_url: z.catch(z.nullable(z.string()), DEFAULT_BRAND_KIT.logo_url),
  company_name: z.catch(filledText, DEFAULT_BRAND_KIT.company_name),
  presenter_name: z.catch(z.nullable(z.string()), DEFAULT_BRAND_KIT.presenter_name),
  footer_text: z.catch(filledText, DEFAULT_BRAND_KIT.footer_text),
  show_logo_top_right: z.catch(z.boolean(), DEFAULT_BRAND_KIT.show_logo_top_right),
  show_footer: z.catch(z.boolean(), DEFAULT_BRAND_KIT.show_footer),
});

export type BrandKit = z.infer<typeof brandSchema>;

/** A project's stored brand, with the default for whatever it lacks. Beside the user's own logo our name has no place. */
export function resolveBrandKit(brand: unknown): BrandKit {
  // A brand that is no object at all, such as null, fails as a whole. The defaults are then
  // copied, so that a change to the kit cannot reach the shared constant.
  const kit = brandSchema.safeParse(brand).data ?? { ...DEFAULT_BRAND_KIT };
  if (!kit.logo_url) return kit;
  const own = (name: "company_name" | "footer_text") =>
    kit[name] === DEFAULT_BRAND_KIT[name] ? "" : kit[name];
  return { ...kit, company_name: own("company_name"), footer_text: own("footer_text") };
}
