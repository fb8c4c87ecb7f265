import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useAuth } from "@/core/auth/AuthProvider";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import { LONGEST_MEETING } from "../../../supabase/functions/_shared/catalogues/textLimits";
import type { ActivitySession } from "../session/session";
import { type InviteOutcome, outsideContactsQuery, sendInvitations, sendLinks } from "./api";
import { ChatContacts, OutsideContacts, outsideKey } from "./ContactLists";
import { InviteResult } from "./InviteResult";
import { listInvitees, listMisspelt, MOST_INVITEES } from "./invitees";
import { composeLinkMessage } from "./linkMessage";
import { refusals, textRule, texts } from "./texts";

const TABS = ["manual", "contacts", "external"] as const;

interface MeetingInviteDialogProps {
  open: boolean;
  onClose: () => void;
  session: ActivitySession;
  /** "dark" over a room. */
  className?: string;
}

export function MeetingInviteDialog(props: MeetingInviteDialogProps) {
  const opening = useOpeningCount(props.open);
  return opening > 0 && <InviteSheet key={opening} {...props} />;
}

function InviteSheet({ open, onClose, session, className }: MeetingInviteDialogProps) {
  const t = useText(textRule);
  const { user } = useAuth();
  const [tab, setTab] = useState<(typeof TABS)[number]>("manual");
  const [typed, setTyped] = useState("");
  const [pickedNumbers, setPickedNumbers] = useState<string[]>([]);
  const [pickedOutside, setPickedOutside] = useState<string[]>([]);
  const [note, setNote] = useState("");
  const [outcome, setOutcome] = useState<InviteOutcome>();

  const byLink = tab === "external";
  const outside = useQuery({ ...outsideContactsQuery(user?.id ?? ""), enabled: byLink });
  const invitees = listInvitees(typed, pickedNumbers);
  const recipients = outside.data?.filter((contact) => pickedOutside.includes(outsideKey(contact))) ?? [];
  const count = byLink ? recipients.length : invitees.length;
  const tooMany = count > MOST_INVITEES;
  /** Those chosen for the other kind of invitation. */
  const remaining = (byLink ? invitees : pickedOutside).length;

  const send = useExclusiveMutation({
    async mutationFn(message: string) {
      if (!byLink) {
        return sendInvitations(session.id, { numbers: invitees, misspelt: listMisspelt(typed) }, message);
      }
      const compose = (note: string) => composeLinkMessage(t, session, note);
      const result = await sendLinks(recipients, { sessionId: session.id, compose }, message);
      if (result.sent > 0) toast.success(t(texts.sentInvites(result.sent)));
      if (result.failed > 0) toast.error(t(texts.failed(result.failed)));
      return result;
    },
    onSuccess: setOutcome,
    onError: (error) => toast.error(t(texts.sendFailed), { description: explainFailure(error, refusals) }),
  });

  /** Whoever has chosen both kinds must not take the second for invited. */
  function finish() {
    if (remaining === 0) return onClose();
    setOutcome(undefined);
    if (byLink) {
      setPickedOutside([]);
      setTab(pickedNumbers.length > 0 ? "contacts" : "manual");
    } else {
      setTyped("");
      setPickedNumbers([]);
      setTab("external");
    }
  }

  const sendLabel = send.isPending ? texts.sending : (byLink ? texts.sendLink : texts.send)(count);
  const sendForm = (
    <Form onSubmit={() => send.mutate(note.trim())} className="w-full gap-3 pt-1">
      {tooMany && (
        <p role="alert" className="text-danger text-sm">
          {t(texts.tooMany(MOST_INVITEES))}
        </p>
      )}
      <Input
        aria-label={t(texts.note)}
        placeholder={t(texts.note)}
        maxLength={LONGEST_MEETING.invitation}
        value={note}
        onChange={(event) => setNote(event.target.value)}
      />
      <Button type="submit" loading={send.isPending} disabled={count === 0 || tooMany}>
        {t(sendLabel)}
      </Button>
    </Form>
  );

  return (
    <BottomSheet
      open={open}
      onOpenChange={onClose}
      // Thirty numbers are not to be typed again after a tap beside them.
      closeByButtonOnly={outcome ? remaining > 0 : count > 0}
      className={className}
      title={t(texts.title)}
      footer={
        outcome ? (
          <Button onClick={finish}>{t(remaining > 0 ? texts.goOn(remaining) : texts.done)}</Button>
        ) : (
          sendForm
        )
      }
    >
      {outcome ? (
        <InviteResult outcome={outcome} />
      ) : (
        <>
          <SegmentedControl
            label={t(texts.title)}
            value={tab}
            onValueChange={setTab}
            options={TABS.map((value) => ({ value, label: t(texts[value]) }))}
          />
          {tab === "manual" && (
            <Field label={t(texts.numbers)}>
              <Textarea
                rows={3}
                placeholder={t(texts.numbersExample)}
                value={typed}
                onChange={(event) => setTyped(event.target.value)}
              />
            </Field>
          )}
          {tab === "contacts" && <ChatContacts picked={pickedNumbers} onPickedChange={setPickedNumbers} />}
          {byLink && (
            <OutsideContacts query={outside} picked={pickedOutside} onPickedChange={setPickedOutside} />
          )}
        </>
      )}
    </BottomSheet>
  );
}
