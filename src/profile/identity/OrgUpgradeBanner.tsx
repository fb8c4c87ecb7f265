/*
 * Shows a note with a link to the organisation upgrade. It does not check identity itself: the
 * profile page mounts it when `hasFullKyc` holds.
 */
import { useMyOrganizations } from "@/core/identity/useMyOrganizations";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Alert, AlertDescription, AlertTitle } from "@/ui/content/Alert";
import { textRule, texts } from "./texts";

/** For a user who has passed every identity check, until they own an organisation. */
export function OrgUpgradeBanner() {
  const t = useText(textRule);
  const { owner_orgs, isKnown } = useMyOrganizations();
  // An empty list proves nothing until `isKnown` is true, so the note waits for it. Mere
  // membership does not hide the note, since `member_orgs` is not looked at.
  if (!isKnown || owner_orgs.length > 0) return null;

  return (
    <Alert
      role="note"
      variant="success"
      action={
        <ButtonLink to="/home/profile/org-upgrade" variant="success" size="sm">
          {t(texts.upgrade)}
        </ButtonLink>
      }
    >
      <AlertTitle>{t(texts.kycVerified)}</AlertTitle>
      <AlertDescription>{t(texts.mayUpgrade)}</AlertDescription>
    </Alert>
  );
}
