/*
 * Lets the user tick where to publish and hands the selection on when they go to the next step.
 * The selection lives in this component, so it is lost when the parent closes the picker. A target
 * that is not connected can be ticked too, since the connection only decides its badge.
 */
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Checkbox } from "@/ui/forms/Checkbox";
import { toggled } from "@/ui/forms/toggled";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { HOME_TARGET, type PublishTarget } from "./publishTargets";
import { texts } from "./texts";

interface PublishTargetPickerProps {
  /**
   * Must hold the HOME_TARGET object itself, because targets are compared by identity. A copy with
   * the same id would be neither ticked nor locked.
   */
  targets: PublishTarget[];
  onBack: () => void;
  /** The targets come in the order in which they were ticked. */
  onNext: (selected: PublishTarget[]) => void;
}

export default function PublishTargetPicker({ targets, onBack, onNext }: PublishTargetPickerProps) {
  const t = useText();
  // The home target is ticked from the start and its box is disabled, so the selection is not
  // empty.
  const [selected, setSelected] = useState([HOME_TARGET]);

  return (
    <BottomSheet
      open
      onOpenChange={onBack}
      title={t(texts.whereTo)}
      footer={
        <>
          <Button variant="secondary" onClick={onBack}>
            {t(texts.back)}
          </Button>
          <Button onClick={() => onNext(selected)}>{t(texts.next)}</Button>
        </>
      }
    >
      <div className="divide-y">
        {targets.map((target) => (
          <Checkbox
            key={target.id}
            checked={selected.includes(target)}
            disabled={target === HOME_TARGET}
            onCheckedChange={() => setSelected(toggled(selected, target))}
            label={
              <span className="flex items-center justify-between gap-3 text-fg">
                {target.name}
                <Badge variant={target.connected ? "success" : "secondary"}>
                  {t(target.connected ? texts.connected : texts.notConnected)}
                </Badge>
              </span>
            }
          />
        ))}
      </div>
    </BottomSheet>
  );
}
