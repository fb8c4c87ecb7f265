/*
 * Offers to sign out the account's other sessions from the notice that the devices row shows. The
 * action asks for confirmation, calls signOutOtherDevices and tells the outcome in a toast.
 */
import { MonitorSmartphone } from "lucide-react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { confirm } from "@/ui/overlays/confirm";
import { signOutOtherDevices } from "./api";
import { ComingSoonRow } from "./rows";
import { deviceTexts, textRule, texts } from "./texts";

/** There is no list yet, but whoever has lost a phone or left one with somebody can sign it out. */
export function DevicesRow() {
  const t = useText(textRule);

  // Runs from the button in the row's notice, where nobody waits for its promise, so a failure has
  // to be caught and told in here.
  async function signOutOthers() {
    const confirmed = await confirm({
      title: t(deviceTexts.question),
      description: t(deviceTexts.consequence),
      confirmLabel: t(deviceTexts.confirm),
      danger: true,
    });
    if (!confirmed) return;
    try {
      await signOutOtherDevices();
      toast.success(t(deviceTexts.done));
    } catch (error) {
      toast.error(t(deviceTexts.failed), { description: explainFailure(error) });
    }
  }

  return (
    <ComingSoonRow
      icon={MonitorSmartphone}
      label={texts.devices}
      meanwhile={{ label: deviceTexts.signOutOthers, onClick: signOutOthers }}
    />
  );
}
