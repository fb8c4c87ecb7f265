/*
 * Builds the groups and rows that the settings are made of. SwitchRow and ComingSoonRow both go
 * through SettingsRow, so a change there reaches them too. Labels arrive as Text and are
 * translated in here, not by the caller.
 */
import type { LucideIcon } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { toast } from "sonner";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { IconTile } from "@/ui/content/IconTile";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Switch } from "@/ui/forms/Switch";
import { Section } from "@/ui/frame/Section";
import { textRule, texts } from "./texts";

export function SettingsGroup({
  emoji,
  title,
  children,
}: {
  emoji: string;
  title: Text;
  children: ReactNode;
}) {
  const t = useText(textRule);
  return (
    <Section
      title={<span className="font-medium text-muted text-sm">{`${emoji} ${t(title)}`}</span>}
      className="gap-2"
    >
      <ListGroup>{children}</ListGroup>
    </Section>
  );
}

interface Labelled {
  icon: LucideIcon;
  label: Text;
}

type SettingsRowProps = Labelled & { danger?: boolean } & Pick<
    ComponentProps<typeof ListRow>,
    "value" | "trailing" | "to" | "onClick" | "chevron"
  >;

export function SettingsRow({ icon, label, danger, ...row }: SettingsRowProps) {
  const t = useText(textRule);
  // The spread comes last, so a chevron given by the caller wins over the derived one. Otherwise a
  // row with a path or a click has a chevron, and a row with neither has none.
  return (
    <ListRow
      leading={<IconTile icon={icon} size="sm" tone={danger ? "danger" : "accent"} />}
      title={danger ? <span className="text-danger">{t(label)}</span> : t(label)}
      chevron={Boolean(row.to ?? row.onClick)}
      {...row}
    />
  );
}

export function SwitchRow({
  icon,
  label,
  ...control
}: Labelled & Omit<ComponentProps<typeof Switch>, "label">) {
  const t = useText(textRule);
  // The switch gets the row's label as its aria-label, since the visible text is not tied to it.
  return <SettingsRow icon={icon} label={label} trailing={<Switch aria-label={t(label)} {...control} />} />;
}

/** `meanwhile` is what serves until then. */
export function ComingSoonRow({
  meanwhile,
  ...row
}: SettingsRowProps & { meanwhile?: { label: Text; onClick: () => void } }) {
  const t = useText(textRule);
  // Stays undefined without meanwhile, and the notice then has no button.
  const action = meanwhile && { ...meanwhile, label: t(meanwhile.label) };
  // The fixed id makes a second tap renew the notice instead of stacking another one. The click
  // stands after the spread, so it replaces one that the caller passes.
  return <SettingsRow {...row} onClick={() => toast(t(texts.comingSoon), { id: "coming-soon", action })} />;
}
