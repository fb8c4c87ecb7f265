/*
 * Draws two groups of rows: links to pages, then settings. The links and the sign-out row depend
 * on `user`, so without one just language and dark mode remain. User and theme come from hooks and
 * nothing is kept here, so the rows follow whatever the providers report.
 */
import { Languages, LogOut, Mic, Moon, Phone, ReceiptText, ShieldCheck, Smile, Wallet } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { LanguageSwitcher } from "@/core/language/LanguageSwitcher";
import { useText } from "@/core/language/useText";
import { useTheme } from "@/core/theme/ThemeProvider";
import { ListGroup, ListRow } from "@/ui/ListRow";
import { Switch } from "@/ui/Switch";
import { useSignOut } from "../useSignOut";

const texts = {
  language: { en: "Language", zh: "语言" },
  darkMode: { en: "Dark mode", zh: "深色模式" },
  signOut: { en: "Sign out", zh: "退出" },
};

/**
 * `title` is taken out to be translated, while the remaining fields are spread onto the row as
 * props; a field added here would reach `ListRow` too. `to` is also the React key, so two entries
 * can't share an address.
 */
const PAGES = [
  { to: "/home/wallet", icon: Wallet, title: { en: "My Wallet", zh: "我的钱包" } },
  { to: "/home/mall/orders", icon: ReceiptText, title: { en: "My Orders", zh: "我的订单" } },
  { to: "/home/dial", icon: Phone, title: { en: "Dial", zh: "拨号" } },
  { to: "/home/me/kyc", icon: ShieldCheck, title: { en: "Identity Verification", zh: "身份认证" } },
  { to: "/home/avatar-editor", icon: Smile, title: { en: "Avatar Editor", zh: "头像编辑" } },
  { to: "/voice-clone-record", icon: Mic, title: { en: "Record Your Voice", zh: "录制你的声音" } },
];

/** What exists already of all that the profile and the settings will lead to. A phone has no other way there. */
export function ProfileShortcuts() {
  const t = useText("zhAndTw");
  const { user } = useAuth();
  // The switch's position is derived from `theme`, so it moves when the provider's theme changes,
  // not merely because it was pressed.
  const { theme, toggleTheme } = useTheme();
  const signOut = useSignOut();

  return (
    <>
      {user && (
        <ListGroup>
          {PAGES.map(({ title, ...link }) => (
            <ListRow key={link.to} title={t(title)} {...link} />
          ))}
        </ListGroup>
      )}
      <ListGroup>
        <ListRow
          icon={Languages}
          tone="info"
          title={t(texts.language)}
          trailing={<LanguageSwitcher inline />}
        />
        <ListRow
          icon={Moon}
          tone="info"
          title={t(texts.darkMode)}
          trailing={
            <Switch aria-label={t(texts.darkMode)} checked={theme === "dark"} onCheckedChange={toggleTheme} />
          }
        />
        {user && <ListRow icon={LogOut} tone="danger" title={t(texts.signOut)} onClick={signOut} />}
      </ListGroup>
    </>
  );
}
