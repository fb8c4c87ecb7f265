/*
 * Decides whether a visitor may register for an event and, if so, shows the current step of the
 * wizard. The checks run in order: session still loading, not logged in, already registered,
 * registration closed. The last two apply only on step 1. One wizard object from useWizard is
 * handed to whichever step is shown, so the steps share their entries through it.
 */
import { useQuery } from "@tanstack/react-query";
import { CalendarX, CircleCheck, LogIn } from "lucide-react";
import type { ReactNode } from "react";
import { useAuth } from "@/core/auth/AuthProvider";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { LoadingState } from "@/ui/frame/LoadingState";
import { Page } from "@/ui/frame/Page";
import { StateMessage } from "@/ui/frame/StateMessage";
import type { PageantEvent } from "../events/api";
import { EventView } from "../events/EventView";
import { DASHBOARD_PATH, eventPath } from "../events/paths";
import { texts as eventTexts } from "../events/texts";
import { ownRegistrationsQuery } from "./api";
import { BasicInfoStep } from "./BasicInfoStep";
import { ConfirmStep } from "./ConfirmStep";
import { AvatarStep, IdentityStep, VoiceStep } from "./GateSteps";
import { AnswersStep, SupportingTextStep } from "./KnowledgeSteps";
import { refusals, texts } from "./texts";
import { useWizard } from "./useWizard";

/**
 * The order is the order of the wizard. Its length has to agree with STEP_COUNT in
 * RegistrationStepCard, and the step numbers written into the texts depend on it too.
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

/** The wizard, or what bars this visitor from it: nobody answers eight questions only to be turned down. */
function Registration({ event }: { event: PageantEvent }) {
  const t = useText();
  const { user, loading } = useAuth();
  // Without a user id the query is skipped. A count of 0 and a count not yet loaded are both falsy
  // below, so neither bars the first step.
  const registrations = useQuery(ownRegistrationsQuery(event.id, user?.id));
  const wizard = useWizard(event, user?.id);
  // Steps count from 1 and the array from 0: step 5 picks STEPS[4], the answers.
  const Step = STEPS[wizard.step - 1] ?? ConfirmStep;

  const inFrame = (notice: ReactNode) => (
    <Page title={t(texts.title(wizard.theme))} alwaysBackTo={eventPath(event.slug)}>
      {notice}
    </Page>
  );
  if (loading) return inFrame(<LoadingState />);
  // An anonymous session has a user object too, so testing for a missing user would not be enough.
  if (!user || user.is_anonymous) {
    const logIn = <ButtonLink to="/home">{t(texts.logIn)}</ButtonLink>;
    return inFrame(<StateMessage icon={LogIn} title={t(texts.logInFirst)} action={logIn} />);
  }
  // Whoever is past the first step keeps what they have typed.
  if (wizard.step === 1 && registrations.data) {
    const myEntry = <ButtonLink to={DASHBOARD_PATH}>{t(eventTexts.myEntry)}</ButtonLink>;
    return inFrame(
      <StateMessage icon={CircleCheck} title={t(refusals.already_registered)} action={myEntry} />,
    );
  }
  if (wizard.step === 1 && event.status !== "registration") {
    return inFrame(<StateMessage icon={CalendarX} title={t(refusals.registration_closed)} />);
  }
  return <Step wizard={wizard} />;
}

export default function PageantRegisterPage() {
  const { user } = useAuth();
  // The key remounts the wizard when the event or the user changes. useWizard reads the stored
  // entries only on mount, so without this one user's entries would stay on screen and be saved
  // under the next user's key.
  return <EventView>{(event) => <Registration key={`${event.id} ${user?.id}`} event={event} />}</EventView>;
}
