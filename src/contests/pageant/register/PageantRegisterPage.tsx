/*
 * Leads a logged-in user through the steps of registering for a pageant event. `EventView`
 * supplies the event, the wizard holds the current step, and that step's component fills the page.
 * While the login is being checked, or without a full account, a framed page with a loading or
 * login message takes its place.
 */
import { LogIn } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";

import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Page } from "@/ui/frame/Page";
import { StateMessage } from "@/ui/frame/StateMessage";
import type { PageantEvent } from "../events/api";
import { EventView } from "../events/EventView";
import { PageantLoading } from "../events/PageantLoading";
import { eventPath } from "../events/paths";
import { BasicInfoStep } from "./BasicInfoStep";
import { ConfirmStep } from "./ConfirmStep";
import { AvatarStep, IdentityStep, VoiceStep } from "./GateSteps";
import { AnswersStep, SupportingTextStep } from "./KnowledgeSteps";
import { texts } from "./texts";
import { useWizard } from "./useWizard";

/**
 * The order is the order of the wizard: step 1 is the first entry, step 7 the last. Inserting an
 * entry shifts the number of every step after it.
 */
const STEPS = [
  IdentityStep,
  BasicInfoStep,
  AvatarStep,
  VoiceStep,
  AnswersStep,
  SupportingTextStep,
  ConfirmStep,
];

function Registration({ event }: { event: PageantEvent }) {
  const t = useText("zhOnly");
  const { user, loading } = useAuth();
  // Called before the login check because hooks must run in the same order on each render; the
  // login page also needs the wizard's theme for its title.
  const wizard = useWizard(event);
  // Steps count from 1 and the array from 0. A step outside the list, such as 8, falls back to the
  // confirmation.
  const Step = STEPS[wizard.step - 1] ?? ConfirmStep;
  // An anonymous session has a user too, but is sent to log in like a visitor without one.
  if (!loading && user && !user.is_anonymous) return <Step wizard={wizard} />;

  const logIn = <ButtonLink to="/home">{t(texts.logIn)}</ButtonLink>;
  return (
    <Page title={t(texts.title(wizard.theme))} alwaysBackTo={eventPath(event.slug)}>
      {loading ? (
        <PageantLoading />
      ) : (
        <StateMessage icon={LogIn} title={t(texts.logInFirst)} action={logIn} />
      )}
    </Page>
  );
}

/**
 * Keying by event id remounts the registration when the event changes, so no component state
 * carries over from one event to another.
 */
export default function PageantRegisterPage() {
  return <EventView>{(event) => <Registration key={event.id} event={event} />}</EventView>;
}
