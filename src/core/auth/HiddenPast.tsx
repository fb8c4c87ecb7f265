import { Lock, UserRound } from "lucide-react";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { EmptyState } from "@/ui/frame/EmptyState";
import { LoadingState } from "@/ui/frame/LoadingState";
import type { StateMessageProps } from "@/ui/frame/StateMessage";
import { useFormatDate } from "../format/useFormatDate";
import { useText } from "../language/useText";
import { useAuth } from "./AuthProvider";
import { getsCodes } from "./getsCodes";
import { useAuthReady } from "./session";
import { signInWanted } from "./signInWanted";

export const notSignedIn = { en: "You're not signed in", zh: "尚未登录" };

const signedOut = {
  line: {
    en: "Whatever is yours is still there. Sign in to see it.",
    zh: "你的内容仍在账号中，登录后即可查看。",
  },
  signIn: { en: "Sign in", zh: "登录" },
};

export const hiddenForNow = { en: "Hidden for now", zh: "暂时隐藏" };

const reasonUntil = (until: string) => ({
  en: `What is older than the password reset stays hidden until ${until}.`,
  zh: `密码重置之前的内容在 ${until} 之前暂不显示。`,
});

const openNow = {
  en: " To open it now, sign in with a code or link that we send you.",
  zh: "使用我们发送的验证码或链接登录即可立即恢复。",
};

/** Why the account sees nothing of its past; null if it does. */
export function useHiddenPast(): string | null {
  const t = useText("anyZh");
  const formatDate = useFormatDate("anyZh");
  const until = useAuth().profile?.held_until;
  if (!until) return null;
  return t(reasonUntil(formatDate(until, "mediumDateTime"))) + (getsCodes() ? t(openNow) : "");
}

/** Stands above a list of which a held account sees only the newest part. */
export function HiddenPastNotice({ className }: { className?: string }) {
  const reason = useHiddenPast();
  return (
    reason && (
      <Alert icon={Lock} className={className}>
        {reason}
      </Alert>
    )
  );
}

/** Stands where a visitor would see what is theirs. Nobody whose session has ended may take it for lost or broken. */
export function SignedOutState() {
  const t = useText("anyZh");
  return (
    <EmptyState
      icon={UserRound}
      title={t(notSignedIn)}
      description={t(signedOut.line)}
      action={<Button onClick={() => signInWanted.set(true)}>{t(signedOut.signIn)}</Button>}
    />
  );
}

/** The emptiness of a list of the user's own. */
export function EmptyPast(props: StateMessageProps) {
  const t = useText("anyZh");
  const { accountId, isReady } = useAuthReady();
  const reason = useHiddenPast();
  if (!isReady) return <LoadingState />;
  if (!accountId) return <SignedOutState />;
  return (
    <EmptyState {...props} {...(reason && { icon: Lock, title: t(hiddenForNow), description: reason })} />
  );
}
