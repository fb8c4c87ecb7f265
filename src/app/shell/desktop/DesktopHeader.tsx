/*
 * Draws the strip across the top of the desktop shell: the logo as a way home, the user search
 * with the AI Call button, the icon shortcuts, the language switch and the account buttons. Most
 * presses navigate, while scanning is left to the parent through `onScan`, because the scanner
 * opens inside the main column. What the account buttons offer depends on who is signed in.
 */
import { AudioLines, Bell, LogOut, ScanLine, Settings, Wallet } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { LanguageSwitcher } from "@/core/language/LanguageSwitcher";
import { useText } from "@/core/language/useText";
import { gestureMicStore } from "@/core/voice/gestureMic";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { useNavigate } from "@/ui/frame/useNavigate";
import { useSignOut } from "../../useSignOut";
import { DesktopLogo } from "../logos";
import { DesktopUserSearch } from "./search/DesktopUserSearch";
import { textRule, texts } from "./texts";

/**
 * The labels stay untranslated here, as this list is built once when the module loads, and are put
 * through `t` on each draw. The path also serves as the React key, so no two entries may share
 * one.
 */
const SHORTCUTS = [
  { path: "/home/notifications", label: texts.notifications, icon: Bell },
  { path: "/home/wallet", label: texts.wallet, icon: Wallet },
  { path: "/home/settings", label: texts.settings, icon: Settings },
];

/**
 * Narrow windows lose parts in two steps. Below `lg` the search and AI Call go, and below `md` the
 * right-hand group hides all but its first child. The icon row must therefore stay first in that
 * group, or scanning and the shortcuts would vanish instead.
 */
export function DesktopHeader({ onScan }: { onScan: () => void }) {
  const t = useText(textRule);
  const navigate = useNavigate();
  return (
    <header className="flex h-15 shrink-0 items-center gap-6 pr-4 pl-6">
      <div className="flex-1">
        <button
          type="button"
          aria-label={t(texts.backToHome)}
          onClick={() => navigate("/home")}
          className="block rounded-control"
        >
          <DesktopLogo />
        </button>
      </div>

      <div className="hidden w-full max-w-140 items-center gap-2 lg:flex">
        <DesktopUserSearch />
        <Button
          variant="brand"
          size="sm"
          icon={AudioLines}
          title={t(texts.aiCallHint)}
          className="h-10 rounded-full px-4"
          onClick={gestureMicStore.openWithGestureMic}
        >
          AI Call
        </Button>
      </div>

      <div className="flex min-w-max flex-1 items-center justify-end gap-2 max-md:*:not-first:hidden">
        <div className="flex">
          <IconButton label={t(texts.scan)} icon={ScanLine} className="size-10" onClick={onScan} />
          {SHORTCUTS.map(({ path, label, icon }) => (
            <IconButton
              key={path}
              label={t(label)}
              icon={icon}
              className="size-10"
              onClick={() => navigate(path)}
            />
          ))}
        </div>
        <LanguageSwitcher inline />
        <AccountButtons />
      </div>
    </header>
  );
}

/**
 * Returns a fragment, so that its buttons are direct children of the header's right-hand group and
 * take part in its spacing and its hiding.
 */
function AccountButtons() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { user, profile } = useAuth();
  // Called even for guests, who have no use for it, because hooks must run in the same order on
  // every draw and so cannot follow the early return below.
  const signOut = useSignOut();

  // An anonymous session has a user object too, but counts as a guest: both `null` and a user with
  // `is_anonymous` set get the sign-in and sign-up buttons.
  if (!user || user.is_anonymous) {
    return (
      <>
        <Button variant="ghost" size="sm" className="rounded-full" onClick={() => navigate("/login")}>
          {t(texts.signIn)}
        </Button>
        <Button
          variant="secondary"
          size="sm"
          className="rounded-full"
          onClick={() => navigate("/login?mode=signup")}
        >
          {t(texts.signUp)}
        </Button>
      </>
    );
  }
  // The profile may still be missing here although the user is known, hence the optional reads. A
  // missing or empty display name becomes "U".
  return (
    <>
      <Button
        variant="ghost"
        size="sm"
        icon={LogOut}
        title={t(texts.signOutHint)}
        className="rounded-full px-3"
        onClick={signOut}
      >
        {t(texts.signOut)}
      </Button>
      <button
        type="button"
        aria-label={t(texts.profile)}
        title={t(texts.profile)}
        onClick={() => navigate("/home/profile")}
        className="flex shrink-0 rounded-full ring-accent/50 transition hover:ring-2"
      >
        <UserAvatar size="sm" src={profile?.avatar_url} name={profile?.display_name || "U"} />
      </button>
    </>
  );
}
