/*
 * Lays out the settings as titled groups of rows, ending with the button for the session. A row
 * leads to another page, flips a switch, shows a fixed value or announces what is still to come.
 * The page keeps no state of its own: the theme comes from its provider and the balance from the
 * wallet's hook, while the language picker and the interface and security groups fetch what they
 * need themselves.
 */
import {
  Bell,
  ChartLine,
  Clock,
  CreditCard,
  Download,
  FileText,
  Link2,
  MessageSquareWarning,
  Mic,
  Moon,
  Shield,
  Trash2,
  Wallet,
} from "lucide-react";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { useTheme } from "@/core/theme/ThemeProvider";
import { Page } from "@/ui/frame/Page";
import { useUserWallet } from "@/wallet/balance/useUserWallet";
import { InterfaceGroup } from "./InterfaceGroup";
import { LanguagePicker } from "./LanguagePicker";
import { ComingSoonRow, SettingsGroup, SettingsRow, SwitchRow } from "./rows";
import { SecurityGroup } from "./SecurityGroup";
import { SessionButton } from "./SessionButton";
import { textRule, texts } from "./texts";

export default function SettingsPage() {
  const t = useText(textRule);
  // The switch stands at on for "dark" alone, and the provider stays the owner of the theme.
  const { theme, toggleTheme } = useTheme();
  const wallet = useUserWallet();
  // A dash is shown while the balance is loading or could not be read, so that no number is taken
  // for the real balance. The wallet's row then reads "Quon —".
  const balance = wallet.isLoading || wallet.error ? "—" : formatQuon(wallet.quonBalance);

  // The time zone has neither a path nor a click, so its row gets no chevron. The rows still to
  // come do get one, because their click shows the notice. The danger mark on the last of them
  // colours its icon and label and changes nothing about what a tap does.
  return (
    <Page title={t(texts.title)} backFallback="/home/profile">
      <SettingsGroup emoji="🎨" title={texts.appearance}>
        <SwitchRow
          icon={Moon}
          label={texts.darkMode}
          checked={theme === "dark"}
          onCheckedChange={toggleTheme}
        />
      </SettingsGroup>
      <SettingsGroup emoji="🌐" title={texts.languageAndRegion}>
        <LanguagePicker />
        <SettingsRow icon={Clock} label={texts.timeZone} value={t(texts.auto)} />
      </SettingsGroup>
      <SettingsGroup emoji="🔔" title={texts.notifications}>
        <ComingSoonRow icon={Bell} label={texts.push} />
        <SettingsRow
          icon={ChartLine}
          label={texts.publishReports}
          value={t(texts.cadence)}
          to="/home/settings/publish-reports"
        />
        <SettingsRow
          icon={Link2}
          label={texts.externalAccounts}
          value="Telegram / Discord"
          to="/home/settings/external-accounts"
        />
      </SettingsGroup>
      <SecurityGroup />
      <SettingsGroup emoji="💰" title={texts.payments}>
        <ComingSoonRow icon={CreditCard} label={texts.paymentMethods} />
        <ComingSoonRow icon={Wallet} label={texts.wallet} value={`Quon ${balance}`} />
      </SettingsGroup>
      <SettingsGroup emoji="🎤" title={texts.ai}>
        <SettingsRow
          icon={Mic}
          label={texts.voiceCloning}
          value={<span className="text-success">{t(texts.reRecord)}</span>}
          to="/voice-clone-record"
        />
      </SettingsGroup>
      <InterfaceGroup />
      <SettingsGroup emoji="💬" title={texts.feedback}>
        <SettingsRow
          icon={MessageSquareWarning}
          label={texts.reportBug}
          value={t(texts.orShake)}
          to="/home/feedback?from=settings"
        />
      </SettingsGroup>
      <SettingsGroup emoji="📄" title={texts.legal}>
        <ComingSoonRow icon={FileText} label={texts.terms} />
        <ComingSoonRow icon={Shield} label={texts.privacy} />
        <ComingSoonRow icon={Download} label={texts.exportData} />
        <ComingSoonRow icon={Trash2} label={texts.deleteAccount} danger />
      </SettingsGroup>
      <SessionButton />
    </Page>
  );
}
