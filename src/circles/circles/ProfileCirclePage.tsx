/*
 * Lists the user's two circles, each under a title with its head count and share. Both sections
 * draw their members with the same row function. A tap on a row stores that member in the page's
 * state, which opens the card dialog, and closing the dialog clears it.
 */
import { useQuery } from "@tanstack/react-query";
import { UserPlus } from "lucide-react";
import { useState } from "react";
import { HiddenPastNotice } from "@/core/auth/HiddenPast";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Page } from "@/ui/frame/Page";
import { type CircleMember, circleSummaryQuery } from "./api";
import { CircleSection } from "./CircleSection";
import { CircleMemberCardDialog } from "./card/CircleMemberCardDialog";
import { MemberRow } from "./MemberRow";
import { textRule, texts } from "./texts";
import { useCircleShares } from "./useCircleShares";

export default function ProfileCirclePage() {
  const t = useText(textRule);
  const shares = useCircleShares();
  // Until the summary is there, the titles show "—" for the counts. A count of 0 still shows as 0,
  // since `??` replaces only null and undefined.
  const { data: summary } = useQuery(circleSummaryQuery);
  // Holds the member as loaded at the tap. The dialog is mounted only while this is set, so its
  // state starts anew with each opening.
  const [opened, setOpened] = useState<CircleMember | null>(null);
  const row = (member: CircleMember) => (
    <MemberRow key={member.referred_id} member={member} onOpen={setOpened} />
  );

  return (
    <Page title={t(texts.title)} backFallback="/home/profile">
      <HiddenPastNotice />
      <p className="text-muted text-xs">{t(texts.ofWhat)}</p>
      <CircleSection
        level={1}
        title={t(texts.firstCircle(summary?.first_circle ?? "—", shares.first))}
        empty={
          <>
            {t(texts.firstEmpty)}
            <ButtonLink to="/home/invite" icon={UserPlus}>
              {t(texts.invite)}
            </ButtonLink>
          </>
        }
      >
        {row}
      </CircleSection>
      <CircleSection
        level={2}
        title={t(texts.secondCircle(summary?.second_circle ?? "—", shares.second))}
        empty={t(texts.secondEmpty)}
      >
        {row}
      </CircleSection>
      {opened && <CircleMemberCardDialog member={opened} onClose={() => setOpened(null)} />}
    </Page>
  );
}
