/*
 * Shows the avatar templates as tiles under a row of category filters. The filter is local to this
 * tab, while the selection belongs to the editor, so switching category changes which tiles are
 * visible but not what is chosen.
 */
import { useState } from "react";
import { TemplateAvatar } from "@/core/avatar/TemplateAvatar";
import { AVATAR_TEMPLATES, type AvatarTemplate } from "@/core/avatar/templates";
import { useText } from "@/core/language/useText";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { OptionCard, OptionGrid } from "./OptionCard";

/**
 * Apart from "all", each id is compared with a template's `category`, so they must match exactly.
 * A template whose category is not listed here appears only under "all".
 */
const CATEGORIES = [
  { id: "all", label: { en: "All", zh: "全部 All" } },
  { id: "robot", label: { en: "🤖 Robots", zh: "🤖 机器人" } },
  { id: "animal", label: { en: "🐾 Animals", zh: "🐾 动物" } },
  { id: "cartoon", label: { en: "🧊 3D cartoons", zh: "🧊 3D卡通" } },
  { id: "pixel", label: { en: "👾 Pixels", zh: "👾 像素" } },
  { id: "space", label: { en: "🌌 Space", zh: "🌌 宇宙" } },
  { id: "crystal", label: { en: "💎 Crystal", zh: "💎 水晶" } },
];

interface TemplatesTabProps {
  /**
   * Undefined while the editor previews a photo, so that no tile is marked.
   */
  selectedId: string | undefined;
  onSelect: (template: AvatarTemplate) => void;
}

/**
 * A click hands over the whole template, not its id, because the editor draws and names the
 * preview from it.
 */
export function TemplatesTab({ selectedId, onSelect }: TemplatesTabProps) {
  const t = useText();
  const [category, setCategory] = useState("all");
  return (
    <>
      <ChipRow className="max-md:-mx-4 max-md:px-4 md:flex-wrap">
        {CATEGORIES.map(({ id, label }) => (
          <Chip key={id} selected={id === category} onClick={() => setCategory(id)}>
            {t(label)}
          </Chip>
        ))}
      </ChipRow>
      <OptionGrid>
        {AVATAR_TEMPLATES.filter((template) => category === "all" || template.category === category).map(
          (template) => (
            <OptionCard
              key={template.id}
              name={t(template.name)}
              picture={<TemplateAvatar template={template} size={56} />}
              selected={template.id === selectedId}
              onSelect={() => onSelect(template)}
            />
          ),
        )}
      </OptionGrid>
    </>
  );
}
