import { useMutation } from "@tanstack/react-query";
import { Fingerprint } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { Page } from "@/ui/frame/Page";
import { isBiometricSupported } from "../biometric/availability";
import { bindBiometric } from "../biometric/biometric";
import { tellBound } from "../biometric/tellBound";
import { hubTexts } from "./hub/texts";
import { KYC_PATHS } from "./paths";
import { StepDone } from "./StepDone";
import { biometricTexts, textRule, texts } from "./texts";

const RETURN_MS = 1500;

export default function KycBiometricPage() {
  const t = useText(textRule);
  return (
    <Page
      width="narrow"
      title={t(hubTexts.biometric)}
      leading={<IconTile icon={Fingerprint} size="sm" />}
      backFallback={KYC_PATHS.hub}
    >
      <Card variant="accent" className="px-6 py-10 text-center">
        <p aria-hidden className="text-6xl">
          🔐
        </p>
        <h2 className="mt-5 text-headline">{t(biometricTexts.title)}</h2>
        <p className="mt-1.5 text-balance text-muted text-sm">{t(biometricTexts.line)}</p>
      </Card>
      {isBiometricSupported() ? (
        <Binding />
      ) : (
        <>
          <Alert variant="warning">{t(biometricTexts.unsupported)}</Alert>
          <ButtonLink to={KYC_PATHS.phone} size="lg" block>
            {t(biometricTexts.usePhone)}
          </ButtonLink>
        </>
      )}
    </Page>
  );
}

function Binding() {
  const t = useText(textRule);
  const { user } = useAuth();
  const binding = useMutation({
    async mutationFn() {
      const bound = user && (await bindBiometric(user));
      if (!bound) throw new Error("Nothing was bound");
      await tellBound(user.id, t(biometricTexts.boundToast));
    },
  });

  switch (binding.status) {
    case "idle":
      return (
        <Button size="lg" block icon={Fingerprint} onClick={() => binding.mutate()}>
          {t(biometricTexts.start)}
        </Button>
      );
    case "pending":
      return (
        <p role="status" className="py-3 text-center text-muted">
          {t(biometricTexts.waiting)}
        </p>
      );
    case "success":
      return <StepDone title={t(biometricTexts.bound)} returnAfterMs={RETURN_MS} />;
    case "error":
      return (
        <div className="flex flex-col gap-3">
          <Alert variant="destructive">{t(user ? biometricTexts.cancelled : texts.signInFirst)}</Alert>
          <Button size="lg" block onClick={binding.reset}>
            {t(biometricTexts.retry)}
          </Button>
          <ButtonLink to={KYC_PATHS.phone} variant="ghost" block>
            {t(biometricTexts.orUsePhone)}
          </ButtonLink>
        </div>
      );
  }
}
