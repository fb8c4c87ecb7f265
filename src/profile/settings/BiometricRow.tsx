/*
 * Shows a switch for biometrics on this device, and binds or unbinds them when it is flipped. The
 * switch's position is not kept in state: each render asks isBoundHere, and the mutation's change
 * of status brings about the render that sees the new answer.
 */
import type { User } from "@supabase/supabase-js";
import { useMutation } from "@tanstack/react-query";
import { Fingerprint } from "lucide-react";
import { toast } from "sonner";
import { isBoundHere } from "@/accounts/biometric/availability";
import { bindBiometric, unbindBiometric } from "@/accounts/biometric/biometric";
import { tellBound } from "@/accounts/biometric/tellBound";
import { useAuth } from "@/core/auth/AuthProvider";
import { isSyntheticEmail } from "@/core/identity/isSyntheticEmail";
import { useText } from "@/core/language/useText";
import { confirm } from "@/ui/overlays/confirm";
import { SwitchRow } from "./rows";
import { textRule, texts } from "./texts";

export function BiometricRow() {
  const t = useText(textRule);
  const { user } = useAuth();

  async function bind(user: User) {
    // The telling is awaited as well, so the switch stays disabled until it has ended.
    if (await bindBiometric(user)) await tellBound(user.id, t(texts.biometricOn));
    else toast.error(t(texts.bindFailed));
  }

  async function unbind({ user_metadata, email = "" }: User) {
    const warning = {
      title: t(texts.unbindWarning),
      description: t(isSyntheticEmail(email) ? texts.onlyQuestions : texts.onlyCopy),
      confirmLabel: t(texts.turnOff),
    };
    // Asks only if the metadata says outright that the user set no password; a missing flag is not
    // false and skips the question. Whoever declines leaves the binding as it was.
    if (user_metadata.password_set_by_user === false && !(await confirm({ ...warning, danger: true })))
      return;
    if (await unbindBiometric()) toast.success(t(texts.biometricOff));
    else toast.error(t(texts.notChanged));
  }

  // The device holds the state, and is asked again when a change has ended.
  const change = useMutation({ mutationFn: async (on: boolean) => user && (on ? bind(user) : unbind(user)) });

  return (
    <SwitchRow
      icon={Fingerprint}
      label={texts.biometric}
      checked={isBoundHere(user?.id)}
      disabled={change.isPending}
      onCheckedChange={(on) => change.mutate(on)}
    />
  );
}
