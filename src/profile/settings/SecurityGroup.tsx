/*
 * Gathers the security rows of the settings into one group. The login password, biometrics and
 * devices rows look after their own state, while the dialog for the secondary password is opened
 * from here.
 */
import { KeyRound, ShieldCheck } from "lucide-react";
import { useState } from "react";
import { isBiometricSupported } from "@/accounts/biometric/availability";
import { KYC_PATHS } from "@/accounts/identity/paths";
import { ChangeSecondaryPasswordDialog } from "../secondaryPassword/ChangeSecondaryPasswordDialog";
import { BiometricRow } from "./BiometricRow";
import { DevicesRow } from "./DevicesRow";
import { LoginPasswordRow } from "./LoginPasswordRow";
import { SettingsGroup, SettingsRow } from "./rows";
import { texts } from "./texts";

export function SecurityGroup() {
  // Set by a tap on the row and cleared by the dialog, which calls back with false when it closes.
  const [changingPassword, setChangingPassword] = useState(false);
  // The biometric row is left out where isBiometricSupported says no, so that no switch is offered
  // for it there.
  return (
    <SettingsGroup emoji="🔐" title={texts.security}>
      <LoginPasswordRow />
      <SettingsRow
        icon={KeyRound}
        label={texts.secondaryPassword}
        value="Admin"
        onClick={() => setChangingPassword(true)}
      />
      {isBiometricSupported() && <BiometricRow />}
      <DevicesRow />
      <SettingsRow icon={ShieldCheck} label={texts.kyc} to={KYC_PATHS.hub} />
      <ChangeSecondaryPasswordDialog open={changingPassword} onOpenChange={setChangingPassword} />
    </SettingsGroup>
  );
}
