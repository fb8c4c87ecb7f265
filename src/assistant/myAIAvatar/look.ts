import type { Framing } from "./catalogue";

export type Pictures = Record<Framing, string | null>;
export type AvatarSource = "template" | "upload" | "mixed";

/** The persona's look while it is edited. */
export interface Look {
  pictures: Pictures;
  templateId: string | null;
  source: AvatarSource;
}

export const EMPTY_LOOK: Look = {
  pictures: { head: null, half: null, full: null },
  templateId: null,
  source: "template",
};

export function avatarSourceOf(pictures: Pictures, templateId: string | null): AvatarSource {
  const set = Object.values(pictures).filter((address) => address !== null);
  const fromTemplates = set.filter((address) => address.includes("/avatars/templates/")).length;
  if (set.length === 0 || (fromTemplates === set.length && templateId)) return "template";
  return fromTemplates === 0 ? "upload" : "mixed";
}

/** After an upload or a removal. */
export function withPicture(
  { pictures: before, templateId }: Look,
  framing: Framing,
  address: string | null,
): Look {
  const pictures = { ...before, [framing]: address };
  return { pictures, templateId, source: avatarSourceOf(pictures, templateId) };
}

/** After some or all framings were taken from a template. */
export function withTemplate(look: Look, templateId: string, taken: Partial<Pictures>): Look {
  const pictures = { ...look.pictures, ...taken };
  const source = avatarSourceOf(pictures, templateId);
  return { pictures, source, templateId: source === "template" ? templateId : null };
}
