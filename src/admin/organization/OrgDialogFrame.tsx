/*
 * Gives the organisation dialogs a common bottom sheet with a form and one submit button. The
 * sheet is open for as long as it is mounted, so the parent closes it by no longer rendering it
 * when onClose is called. While busy it cannot be dismissed.
 */
import { type ReactNode, useId } from "react";
import type { Text } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { Form } from "@/ui/forms/Form";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { useConsoleText } from "../panelKit/useConsoleText";

interface OrgDialogFrameProps {
  title: Text;
  description?: string;
  submitLabel: Text;
  danger?: boolean;
  busy: boolean;
  onSubmit(): void;
  onClose(): void;
  children: ReactNode;
}

export function OrgDialogFrame(props: OrgDialogFrameProps) {
  const { title, description, submitLabel, danger, busy, onSubmit, onClose, children } = props;
  const t = useConsoleText();
  // The button sits in the sheet's footer, outside the form element, and submits it only through
  // this shared id.
  const formId = useId();
  return (
    <BottomSheet
      open
      title={t(title)}
      description={description}
      dismissible={!busy}
      onOpenChange={onClose}
      footer={
        <Button type="submit" form={formId} variant={danger ? "danger" : "primary"} loading={busy}>
          {t(submitLabel)}
        </Button>
      }
    >
      <Form id={formId} onSubmit={onSubmit}>
        {children}
      </Form>
    </BottomSheet>
  );
}
