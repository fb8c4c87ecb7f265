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

/** A project's stored brand, with the default for whatever it lacks. */
export function resolveBrandKit(brand: unknown): BrandKit {
  return brandSchema.safeParse(brand).data ?? { ...DEFAULT_BRAND_KIT };
}
