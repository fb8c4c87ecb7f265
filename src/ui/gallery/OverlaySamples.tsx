/*
 * Shows what opens above the page: three kinds of panel, a confirmation followed by a toast, a
 * menu, a popover and a tooltip. Each panel sample holds its own open state, so they open and
 * close independently. The chip and the menu's delete item both run `deleteChat`, which waits for
 * the answer before it goes on.
 */
import { Pencil, Trash2 } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { Button } from "../actions/Button";
import { Chip, ChipRow } from "../actions/Chip";
import { Field } from "../forms/Field";
import { Input } from "../forms/Input";
import { Section } from "../frame/Section";
import { BottomSheet } from "../overlays/BottomSheet";
import { confirm } from "../overlays/confirm";
import { Dialog } from "../overlays/Dialog";
import { Menu, MenuItem, MenuLabel, MenuSeparator } from "../overlays/Menu";
import { Popover } from "../overlays/Popover";
import { Sheet } from "../overlays/Sheet";
import { Tooltip } from "../overlays/Tooltip";

/**
 * Each key is the text of the chip as well as its React key. The components must take the same
 * props, since `PanelSample` renders whichever it is given.
 */
const panels = { Dialog, "Bottom sheet": BottomSheet, Drawer: Sheet };

/**
 * A demonstration: no chat is removed, and `Undo` answers with an error toast to show that kind as
 * well.
 */
async function deleteChat() {
  const sure = await confirm({
    title: "Delete this chat?",
    description: "Its messages go with it.",
    confirmLabel: "Delete",
    danger: true,
  });
  // Declining ends here, without a toast.
  if (!sure) return;
  toast.success("Chat deleted", {
    description: "Mei Lin, 48 messages",
    action: { label: "Undo", onClick: () => toast.error("That did not work") },
  });
}

/**
 * `panel` is renamed to `Panel` because JSX takes a lowercase tag for an HTML element.
 */
function PanelSample({ name, panel: Panel }: { name: string; panel: typeof BottomSheet }) {
  // The chip opens the panel, while the panel itself and the footer button can close it. `Rename`
  // does no more than close; the field is not read.
  const [open, setOpen] = useState(false);
  return (
    <>
      <Chip onClick={() => setOpen(true)}>{name}</Chip>
      <Panel
        open={open}
        onOpenChange={setOpen}
        title="Rename group"
        description="Every member sees the new name."
        footer={<Button onClick={() => setOpen(false)}>Rename</Button>}
      >
        <Field label="Name">
          <Input defaultValue="Weekend hike" />
        </Field>
      </Panel>
    </>
  );
}

export function OverlaySamples() {
  return (
    <Section title="Overlays">
      <ChipRow wrap>
        {Object.entries(panels).map(([name, panel]) => (
          <PanelSample key={name} name={name} panel={panel} />
        ))}
        <Chip onClick={deleteChat}>Confirm and toast</Chip>
        <Menu trigger={<Chip>Menu</Chip>}>
          <MenuLabel>Chat</MenuLabel>
          <MenuItem icon={Pencil}>Rename</MenuItem>
          <MenuSeparator />
          <MenuItem icon={Trash2} danger onSelect={deleteChat}>
            Delete
          </MenuItem>
        </Menu>
        <Popover label="About Quon" trigger={<Chip>Popover</Chip>}>
          Quon is the currency inside the app.
        </Popover>
        <Tooltip content="Shown on hover and on focus">
          <Chip>Tooltip</Chip>
        </Tooltip>
      </ChipRow>
    </Section>
  );
}
