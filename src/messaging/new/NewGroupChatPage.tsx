/*
 * Creates a group in two steps on one route, first the details and then the members. The input of
 * both steps is kept here, above the two pages, so moving between them loses nothing. The last
 * button hands it to `useStartChat`, which opens the new chat in this form's place.
 */
import { useId, useState } from "react";
import { createGroupChat } from "@/core/chat/conversations";
import type { MemberProfile } from "@/core/chat/people";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Page } from "@/ui/frame/Page";
import { useCloseOnBack } from "@/ui/overlays/useCloseOnBack";
import { GroupDetailsForm } from "./GroupDetailsForm";
import { GroupMembersPicker } from "./GroupMembersPicker";
import { texts } from "./texts";
import { useStartChat } from "./useStartChat";

export function NewGroupChatPage() {
  const t = useText();
  const formId = useId();
  const [step, setStep] = useState<1 | 2>(1);
  const [details, setDetails] = useState({ name: "", description: "" });
  const [members, setMembers] = useState<MemberProfile[]>([]);
  const { start, starting: creating } = useStartChat(createGroupChat, "Failed to create group");
  // A name of spaces alone trims to an empty string and keeps Next disabled. `details.name` itself
  // stays untrimmed for the field.
  const title = details.name.trim();
  const showDetails = () => setStep(1);
  // Has to stand above the early return below, because hooks must run in the same order on each
  // render.
  useCloseOnBack(step === 2, showDetails);

  if (step === 1) {
    const next = () => title && setStep(2);
    return (
      <Page
        key="details"
        title={t(texts.newGroup)}
        backFallback="/home/messages"
        actions={
          <Button type="submit" form={formId} size="sm" disabled={!title}>
            {t(texts.next)}
          </Button>
        }
      >
        <GroupDetailsForm id={formId} details={details} onChange={setDetails} onSubmit={next} />
      </Page>
    );
  }

  // A blank description is sent as undefined rather than as an empty string.
  const create = () =>
    start({
      title,
      description: details.description.trim() || undefined,
      memberUserIds: members.map((member) => member.user_id),
    });
  return (
    <Page
      key="members"
      title={t(texts.newGroup)}
      subtitle={title}
      onBack={showDetails}
      actions={
        <Button size="sm" className="min-w-16" disabled={creating || members.length === 0} onClick={create}>
          {creating ? "..." : t(texts.create)}
        </Button>
      }
    >
      <GroupMembersPicker members={members} onChange={setMembers} />
    </Page>
  );
}
