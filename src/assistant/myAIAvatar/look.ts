import * as z from "zod/mini";
import type { NewRow } from "@/core/backend/client";
import type { Framing } from "./catalogue";

export type Pictures = Record<Framing, string | null>;
export type AvatarSource = "template" | "upload" | "mixed";

/** The persona's look while it is edited. */
export interface Look {
  pictures: Pictures;
  templateId: string | null;
  source: AvatarSource;
}

/** The look as it is stored. Without an id, it has not been yet. */
export type StoredLook = Omit<NewRow<"my_ai_avatars">, "user_id">;

export const EMPTY_LOOK: StoredLook = { head_url: null, half_url: null, full_url: null, template_id: null };

const storedSource = z.catch(z.enum(["template", "upload", "mixed"]), "mixed");

export const lookOf = (stored: StoredLook): Look => ({
  pictures: {
    head: stored.head_url ?? null,
    half: stored.half_url ?? null,
    full: stored.full_url ?? null,
  },
  templateId: stored.template_id ?? null,
  source: storedSource.parse(stored.source ?? "template"),
});

export const columnsOf = ({ pictures, templateId, source }: Look): StoredLook => ({
  head_url: pictures.head,
  half_url: pictures.half,
  full_url: pictures.full,
  source,
  template_id: templateId,
});

export function avatarSourceOf(pictures: Pictures, templateId: string | null): AvatarSource {
  const set = Object.values(pictures).filter((address) => address !== null);
  const fromTemplates = set.filter((address) => address.includes("/avatars/templates/")).length;
  if (set.length === 0 || (fromTemplates === set.length && templateId)) return "template";
  return fromTemplates === 0 ? "upload" : "mixed";
}

/** Only a look that is all of one template's names that template. */
function lookWith(pictures: Pictures, templateId: string | null): Look {
  const source = avatarSourceOf(pictures, templateId);
  return { pictures, source, templateId: source === "template" ? templateId : null };
}

/** After an upload or a removal. */
export const withPicture = ({ pictures, templateId }: Look, framing: Framing, address: string | null) =>
  lookWith({ ...pictures, [framing]: address }, templateId);

/** After some or all framings were taken from a template. */
export const withTemplate = ({ pictures }: Look, templateId: string, taken: Partial<Pictures>) =>
  lookWith({ ...pictures, ...taken }, templateId);
