import { Sparkles, Upload } from "lucide-react";
import { useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import type { TextRule } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { CardButton } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { Dialog } from "@/ui/overlays/Dialog";
import type { QuickPublishType } from "./quickPublishTypes";
import { texts } from "./texts";
import { useQuickPublish } from "./useQuickPublish";

/** Lets the chooser close before the system's file picker takes the focus. */
const PICKER_DELAY_MS = 50;

interface PublishChooserProps {
  rule: TextRule;
  /** Open while there is one. */
  picked: QuickPublishType | null;
  onDismiss: () => void;
  /** One of the two ways has been taken. */
  onChosen: () => void;
}

/** Upload or Create. It holds the file input, so it has to stay mounted while it is closed. */
export function PublishChooser({ rule, picked, onDismiss, onChosen }: PublishChooserProps) {
  const t = useText(rule);
  const { accountId } = useAuthReady();
  const askToSignIn = useAskToSignIn();
  const { upload, create } = useQuickPublish(rule);
  // The type outlasts its chooser, until a file has been picked for it.
  const [type, setType] = useState(picked);
  if (picked && picked !== type) setType(picked);
  const picker = useFileChooser(
    { accept: "image/*,video/*,audio/*,.pdf,.txt" },
    (file) => type && upload.mutate({ type, file }),
  );

  function openPicker() {
    onChosen();
    setTimeout(picker.choose, PICKER_DELAY_MS);
  }

  const ifSignedIn = (goOn: () => void) => () => {
    if (accountId) return goOn();
    onChosen();
    askToSignIn(t(texts.signIn));
  };

  return (
    <>
      {picker.input}
      {type && (
        <Dialog
          size="sm"
          open={picked !== null}
          onOpenChange={onDismiss}
          dismissible={!create.isPending}
          title={`${type.emoji} ${t(type.label)}`}
          description={t(texts.isPublic)}
        >
          <div className="grid grid-cols-2 gap-3 font-semibold *:flex *:flex-col *:items-center *:gap-3">
            <CardButton
              variant="inset"
              padding="lg"
              disabled={create.isPending}
              onClick={ifSignedIn(openPicker)}
            >
              <IconTile icon={Upload} tone="info" />
              {t(texts.upload)}
            </CardButton>
            <CardButton
              variant="inset"
              padding="lg"
              disabled={create.isPending}
              onClick={ifSignedIn(() => create.mutate(type, { onSuccess: onChosen }))}
            >
              <IconTile icon={Sparkles} tone="brand" />
              {t(texts.create)}
            </CardButton>
          </div>
        </Dialog>
      )}
    </>
  );
}
