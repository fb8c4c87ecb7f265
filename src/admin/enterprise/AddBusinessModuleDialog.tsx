/*
 * Lets the user pick one business module and request it for an enterprise. A press on a card
 * stores its key, and the submit button sends that key through the request deed. The parent owns
 * the dialog's visibility: `onClose` serves cancelling, dismissing and a finished request alike.
 */
import { useState } from "react";
import { Button } from "@/ui/actions/Button";
import { CardButton } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Dialog } from "@/ui/overlays/Dialog";
import { useConsoleDeed } from "../panelKit/data/useConsoleDeed";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { moduleRequest } from "./api";
import type { BusinessModule } from "./modules";
import { texts } from "./texts";

interface AddBusinessModuleDialogProps {
  enterpriseId: string;
  /**
   * OrgAdminPage passes just the modules whose state is "off", so one that is pending or enabled
   * can't be requested again from here. An empty array shows a message instead of cards.
   */
  options: BusinessModule[];
  onClose(): void;
}

export function AddBusinessModuleDialog({ enterpriseId, options, onClose }: AddBusinessModuleDialogProps) {
  const t = useConsoleText();
  // The empty string means no choice yet and keeps the submit button disabled. Choosing another
  // card replaces the key, so one module is sent per request.
  const [chosen, setChosen] = useState("");
  const request = useConsoleDeed(moduleRequest(enterpriseId), {
    done: texts.submitted,
    failed: texts.submitFailed,
    onDone: onClose,
  });
  // `open` is constant, so the dialog goes away when the parent stops rendering it. While a
  // request is pending, both buttons are disabled and dismissing is off, which prevents a second
  // submission.
  return (
    <Dialog
      open
      title={t(texts.addTitle)}
      description={t(texts.addNote)}
      dismissible={!request.isPending}
      onOpenChange={onClose}
      footer={
        <>
          <Button variant="secondary" disabled={request.isPending} onClick={onClose}>
            {t(words.cancel)}
          </Button>
          <Button disabled={!chosen || request.isPending} onClick={() => request.mutate(chosen)}>
            {t(request.isPending ? texts.submitting : texts.submit)}
          </Button>
        </>
      }
    >
      {options.length === 0 && <EmptyState title={t(texts.noneLeft)} className="py-4" />}
      <div className="flex flex-col gap-2">
        {options.map(({ key, icon, name, description }) => (
          <CardButton
            key={key}
            padding="sm"
            aria-pressed={key === chosen}
            className="flex items-center gap-3"
            onClick={() => setChosen(key)}
          >
            <IconTile icon={icon} />
            <span>
              <span className="block font-medium">{t(name)}</span>
              <span className="block text-muted text-sm">{t(description)}</span>
            </span>
          </CardButton>
        ))}
      </div>
    </Dialog>
  );
}
