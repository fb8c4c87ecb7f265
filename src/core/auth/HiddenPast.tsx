import { Lock } from "lucide-react";
import { Alert } from "@/ui/content/Alert";
import { EmptyState } from "@/ui/frame/EmptyState";
import type { StateMessageProps } from "@/ui/frame/StateMessage";
import { useFormatDate } from "../format/useFormatDate";
import { useText } from "../language/useText";
import { useAuth } from "./AuthProvider";

export const hiddenForNow = { en: "Hidden for now", zh: "暂时隐藏" };

const reasonUntil = (until: string) => ({
  en: `What is older than the password reset stays hidden until ${until}. To open it now, sign in with a code or link sent to your email.`,
  zh: `密码重置之前的内容在 ${until} 之前暂不显示。使用邮箱验证码或链接登录即可立即恢复。`,
});

/** Why the account sees nothing of its past; null if it does. */
export function useHiddenPast(): string | null {
  const t = useText("anyZh");
  const formatDate = useFormatDate("anyZh");
  const until = useAuth().profile?.held_until;
  return until ? t(reasonUntil(formatDate(until, "mediumDateTime"))) : null;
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

/** The emptiness of such a list, or of a page whose content may be older. */
export function EmptyPast(props: StateMessageProps) {
  const t = useText("anyZh");
  const reason = useHiddenPast();
  return (
    <EmptyState {...props} {...(reason && { icon: Lock, title: t(hiddenForNow), description: reason })} />
  );
}
