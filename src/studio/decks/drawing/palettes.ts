/**
 * Chooses a deck's colours from its template key. `getDeckPalette` looks the hyphenated key up for
 * a name in `DECK_PALETTES`, so "editorial-magazine" gives `editorial_warm`. Each colour is six
 * hex digits without a "#": `legibleLogo` puts one in front for the canvas, and cuts the digits
 * into pairs to work out brightness, so a "#" in the table would upset both.
 */
export interface DeckPalette {
  /** The slide's ground, and the tint over a picture that fills it. */
  bg_primary: string;
  /** Panels, cards, and the place of a missing picture. */
  bg_secondary: string;
  accent_primary: string;
  accent_secondary: string;
  fg_primary: string;
  fg_muted: string;
}

const DECK_PALETTES = {
  dark_luxury: {
    bg_primary: "060A14",
    bg_secondary: "0E1626",
    accent_primary: "00D9FF",
    accent_secondary: "D4AF37",
    fg_primary: "F5F1E8",
    fg_muted: "9CA3B0",
  },
  editorial_warm: {
    bg_primary: "0F0A05",
    bg_secondary: "1F1612",
    accent_primary: "E8B547",
    accent_secondary: "B8593F",
    fg_primary: "FAF6F0",
    fg_muted: "A89C8A",
  },
  clean_modern: {
    bg_primary: "FFFFFF",
    bg_secondary: "F8FAFC",
    accent_primary: "2563EB",
    accent_secondary: "0F172A",
    fg_primary: "0F172A",
    fg_muted: "64748B",
  },
  vibrant_creative: {
    bg_primary: "0A1F3D",
    bg_secondary: "1E3A6F",
    accent_primary: "4FB8FF",
    accent_secondary: "FF6B35",
    fg_primary: "FFFFFF",
    fg_muted: "B8C5D6",
  },
} satisfies Record<string, DeckPalette>;

const TEMPLATE_PALETTE_KEYS = new Map<string | null, keyof typeof DECK_PALETTES>([
  ["dark-luxury", "dark_luxury"],
  ["editorial-magazine", "editorial_warm"],
  ["business-clean", "clean_modern"],
  ["creative", "vibrant_creative"],
]);

export function getDeckPalette(templateKey: string | null): DeckPalette {
  // Null and unknown keys both miss the map, and get `dark_luxury`.
  return DECK_PALETTES[TEMPLATE_PALETTE_KEYS.get(templateKey) ?? "dark_luxury"];
}
