/*
 * Composes the profile page, or hands over to the checkout's return screen when the address says
 * that a recharge succeeded. `Profile` reads the standing once and passes it to the card, the
 * prompt and the menu, so they agree with one another. Guests get the same page with a guest card
 * in place of the prompts and without the identity switcher and the personal admin row.
 */
import { Gem, Settings, UserPlus, Zap } from "lucide-react";
import { useSearchParams } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { IconButton } from "@/ui/actions/IconButton";
import { Alert } from "@/ui/content/Alert";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { useNavigate } from "@/ui/frame/useNavigate";
import { CheckoutReturn } from "@/wallet/purchase/CheckoutReturn";
import { AdminEntryCards } from "../adminEntry/AdminEntryCards";
import { IdentitySwitcher } from "../identity/IdentitySwitcher";
import { MyOrganizations } from "../identity/MyOrganizations";
import { OrgUpgradeBanner } from "../identity/OrgUpgradeBanner";
import { AssistantTiles, GuestCard, KycPrompt } from "./NextSteps";
import { PostShortcuts } from "./PostShortcuts";
import { ProfileCard } from "./ProfileCard";
import { ProfileMenu } from "./ProfileMenu";
import { textRule, texts } from "./texts";
import { useStanding } from "./useStanding";

/**
 * The check sits in a component of its own so that `Profile`, with its hooks and reads, is not
 * mounted during a return. `?recharge=success` alone triggers it; any other value shows the
 * profile. `next` has no such parameter, so going there does not lead back into the return screen.
 */
export default function ProfilePage() {
  const [query] = useSearchParams();
  return query.get("recharge") === "success" ? <CheckoutReturn next="/home/profile" /> : <Profile />;
}

function Profile() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { accountId } = useAuthReady();
  // Called for guests too, as hooks may not be conditional; `accountId` is then empty. A failure
  // in the standing adds an alert with a retry but leaves the rest of the page in place, where the
  // menu shows dashes for what is missing. The upgrade banner waits for `hasFullKyc` and then
  // decides for itself whether an owned organisation makes it needless.
  const standing = useStanding(accountId);

  return (
    <Page
      topLevel
      title={t(texts.title)}
      bodyClassName="gap-4"
      actions={
        <IconButton label={t(texts.settings)} icon={Settings} onClick={() => navigate("/home/settings")} />
      }
    >
      {accountId && <IdentitySwitcher />}
      <ProfileCard standing={standing} />
      {standing.hasFailed && (
        <Alert
          variant="destructive"
          action={
            <Button variant="link" size="sm" onClick={standing.retry}>
              {t(texts.retry)}
            </Button>
          }
        >
          {t(texts.unread)}
        </Alert>
      )}
      {accountId ? (
        <>
          <KycPrompt standing={standing} />
          <AssistantTiles />
        </>
      ) : (
        <GuestCard />
      )}
      <ProfileMenu standing={standing} />
      {standing.hasFullKyc && <OrgUpgradeBanner />}
      {accountId && (
        <ListGroup>
          <ListRow
            icon={Zap}
            tone="warning"
            title={t(texts.myAdmin)}
            description={t(texts.myAdminNote)}
            to="/home/admin/me"
          />
        </ListGroup>
      )}
      <MyOrganizations />
      <AdminEntryCards />
      <div className="grid grid-cols-2 gap-3">
        <ButtonLink to="/home/apps/marketplace" variant="secondary" icon={Gem} className="px-2">
          {t(texts.numberMarket)}
        </ButtonLink>
        <ButtonLink to="/home/invite" variant="soft" icon={UserPlus} className="px-2">
          {t(texts.invite)}
        </ButtonLink>
      </div>
      <PostShortcuts />
    </Page>
  );
}
