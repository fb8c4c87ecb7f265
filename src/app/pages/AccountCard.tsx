import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/ButtonLink";
import { Card } from "@/ui/Card";

const texts = {
  visitor: { en: "Visitor", zh: "访客" },
  invitation: { en: "Sign in to chat, call and pay.", zh: "登录后即可聊天、通话和支付。" },
  signIn: { en: "Sign in", zh: "登录" },
  signUp: { en: "Sign up", zh: "注册" },
};

/** Who is signed in and the number at which others reach them, or a visitor's way into an account. */
export function AccountCard() {
  const t = useText("zhAndTw");
  const { accountId } = useAuthReady();
  const { user, profile } = useAuth();
  const name = accountId ? profile?.display_name || user?.email : t(texts.visitor);

  return (
    <Card className="flex flex-col gap-4">
      <div className="flex items-center gap-4">
        <UserAvatar size="lg" src={profile?.avatar_url} name={profile?.display_name} />
        <div className="min-w-0">
          <p className="truncate text-title">{name}</p>
          {!accountId && <p className="text-muted text-sm">{t(texts.invitation)}</p>}
          {accountId && profile?.zumi_number && (
            <p className="select-all text-muted text-sm tabular-nums">
              {formatZumiNumber(profile.zumi_number)}
            </p>
          )}
        </div>
      </div>
      {!accountId && (
        <div className="grid grid-cols-2 gap-2">
          <ButtonLink to="/login" variant="secondary">
            {t(texts.signIn)}
          </ButtonLink>
          <ButtonLink to="/login?mode=signup">{t(texts.signUp)}</ButtonLink>
        </div>
      )}
    </Card>
  );
}
