/*
 * Renders the switches for the navigation bar, the assistant's bubble and the call button. The
 * navigation setting comes from a provider whose setter returns a promise, so its failure can be
 * told. The two floating buttons share one set of preferences, and each switch hands the setter
 * its own field only.
 */
import { Bot, PanelBottom, Phone } from "lucide-react";
import { toast } from "sonner";
import { setFloatingButtonPrefs, useFloatingButtonPrefs } from "@/assistant/floating/floatingButtonPrefs";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { useNavVisibility } from "@/core/navigation/NavVisibilityProvider";
import { SettingsGroup, SwitchRow } from "./rows";
import { textRule, texts } from "./texts";

export function InterfaceGroup() {
  const t = useText(textRule);
  const { alwaysVisible, setAlwaysVisible } = useNavVisibility();
  const floating = useFloatingButtonPrefs();
  // Serves as the catch of the navigation switch, whose rejected promise would otherwise go
  // unhandled and leave the user without a word.
  const reportFailure = (error: unknown) =>
    toast.error(t(texts.notChanged), { description: explainFailure(error) });

  return (
    <SettingsGroup emoji="📐" title={texts.interface}>
      <SwitchRow
        icon={PanelBottom}
        label={texts.alwaysShowNav}
        checked={alwaysVisible}
        onCheckedChange={(visible) => setAlwaysVisible(visible).catch(reportFailure)}
      />
      <SwitchRow
        icon={Bot}
        label={texts.showBubble}
        checked={floating.showMyAI}
        onCheckedChange={(showMyAI) => setFloatingButtonPrefs({ showMyAI })}
      />
      <SwitchRow
        icon={Phone}
        label={texts.showCallButton}
        checked={floating.showAICall}
        onCheckedChange={(showAICall) => setFloatingButtonPrefs({ showAICall })}
      />
    </SettingsGroup>
  );
}
