const loadPlugin = () => import("@aparajita/capacitor-biometric-auth");

/** Whether the phone has a fingerprint, a face or an iris enrolled. */
export async function hasEnrolledBiometrics(): Promise<boolean> {
  try {
    const { BiometricAuth, BiometryType } = await loadPlugin();
    const { isAvailable, biometryType } = await BiometricAuth.checkBiometry();
    return isAvailable && biometryType !== BiometryType.none;
  } catch {
    return false;
  }
}

/** Shows the system's prompt, which also takes the passcode. False when the user cancels or fails it. */
export async function passesBiometricPrompt(reason: string): Promise<boolean> {
  try {
    const { BiometricAuth } = await loadPlugin();
    await BiometricAuth.authenticate({
      reason,
      cancelTitle: "Cancel",
      allowDeviceCredential: true,
      iosFallbackTitle: "Use passcode",
      androidTitle: "Zumi",
      androidSubtitle: reason,
      androidConfirmationRequired: false,
    });
    return true;
  } catch {
    return false;
  }
}
