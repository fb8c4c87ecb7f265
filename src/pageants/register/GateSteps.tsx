// The steps that only check what the user has set up elsewhere in the app.

import { useQuery } from "@tanstack/react-query";
import { useEffect } from "react";
import { myAIAvatarQuery } from "@/assistant/myAIAvatar/api";
import { AVATAR_FRAMINGS } from "@/assistant/myAIAvatar/catalogue";
import { lookOf } from "@/assistant/myAIAvatar/look";
import { useAuth } from "@/core/auth/AuthProvider";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Alert } from "@/ui/content/Alert";
import { QueryView } from "@/ui/frame/QueryView";
import { RegistrationStepCard } from "./RegistrationStepCard";
import { texts } from "./texts";
import type { Wizard } from "./useWizard";

/**
 * Each key is also the prefix of three texts: "kyc" leads to kycDone, kycTodo and kycAction. A new
 * gate therefore needs an address here and those three texts.
 */
const SET_UP_AT = { kyc: "/home/me/kyc", avatar: "/home/profile/avatar", voice: "/voice-clone-record" };

/**
 * Shows a success note when the condition is met, otherwise a warning with a link to the place
 * where it can be set up. It only informs; the step around it must block itself with the same
 * isMet.
 */
function GateNote({ gate, isMet }: { gate: keyof typeof SET_UP_AT; isMet: boolean }) {
  const t = useText();
  if (isMet) return <Alert variant="success">{t(texts[`${gate}Done`])}</Alert>;
  return (
    <>
      <Alert variant="warning">{t(texts[`${gate}Todo`])}</Alert>
      <ButtonLink variant="soft" to={SET_UP_AT[gate]}>
        {t(texts[`${gate}Action`])}
      </ButtonLink>
    </>
  );
}

export function IdentityStep({ wizard }: { wizard: Wizard }) {
  const { profile, refresh } = useAuth();
  // Undefined while there is no profile, which counts as not met. The effect below discards the
  // promise with void, because an effect may return only a cleanup function.
  const status = profile?.kyc_status;
  // An operator may have decided since the app was opened.
  useEffect(() => void refresh(), [refresh]);
  // Two status values count as passed. Any other, including one still being decided, keeps the
  // step blocked.
  const isMet = status === "verified" || status === "completed";
  return (
    <RegistrationStepCard wizard={wizard} title={texts.kycTitle} isBlocked={!isMet}>
      <GateNote gate="kyc" isMet={isMet} />
    </RegistrationStepCard>
  );
}

export function AvatarStep({ wizard }: { wizard: Wizard }) {
  // Spreads the shared avatar query and adds select, so the cache keeps the avatar as it was
  // fetched, and only this step sees it reduced to its look.
  const avatar = useQuery({ ...myAIAvatarQuery(useAuth().user?.id), select: lookOf });
  // One missing picture is enough to keep the step blocked. While the query loads, data is
  // undefined, so no framing has a picture and isMet is false. The pictures are drawn only when
  // all are present, so the grid has no gaps.
  const isMet = AVATAR_FRAMINGS.every((framing) => avatar.data?.pictures[framing]);
  return (
    <RegistrationStepCard wizard={wizard} title={texts.avatarTitle} isBlocked={!isMet}>
      <QueryView query={avatar}>
        {({ pictures }) => (
          <>
            <GateNote gate="avatar" isMet={isMet} />
            {isMet && (
              <div className="grid grid-cols-3 gap-2">
                {AVATAR_FRAMINGS.map((framing) => (
                  <img
                    key={framing}
                    src={pictures[framing] ?? undefined}
                    alt=""
                    className="aspect-square w-full rounded-control bg-fill object-cover object-top"
                  />
                ))}
              </div>
            )}
          </>
        )}
      </QueryView>
    </RegistrationStepCard>
  );
}

export function VoiceStep({ wizard }: { wizard: Wizard }) {
  // A voice id on the profile is the only sign looked for. Boolean turns a missing profile, a null
  // id and an empty one alike into false.
  const isMet = Boolean(useAuth().profile?.voice_id);
  return (
    <RegistrationStepCard wizard={wizard} title={texts.voiceTitle} isBlocked={!isMet}>
      <GateNote gate="voice" isMet={isMet} />
    </RegistrationStepCard>
  );
}
