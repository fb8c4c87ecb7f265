import { Video } from "lucide-react";
import { useId, useState } from "react";
import { useSearchParams } from "react-router";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { goOnAir } from "@/core/onAir/visit";
import { Button } from "@/ui/actions/Button";
import { IconTile } from "@/ui/content/IconTile";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Page } from "@/ui/frame/Page";
import { useIsStillHere, useNavigate } from "@/ui/frame/useNavigate";
import { digitsOf } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { formatMeetingNumber, MEETING_NUMBER_LENGTH } from "../session/meetingNumber";
import { OrGetAppLink } from "../session/PublicSiteLink";
import { roomPath } from "../session/paths";
import { sessionTexts } from "../session/texts";
import { resolveByNumber } from "./api";
import { refusals, textRule, texts } from "./texts";

const PASSWORD_LENGTH = 4;

const WHOLE_NUMBER = /(?:^|\D)(\d{3}[ -]?\d{3}[ -]?\d{3})(?!\d)/;

/** Also out of a pasted invitation, which begins with its host's number. */
const numberIn = (text: string) =>
  digitsOf(WHOLE_NUMBER.exec(text)?.[1] ?? text).slice(0, MEETING_NUMBER_LENGTH);

/** On a phone, the link of another invitation can come while the page is open. */
export default function ActivityJoinPage() {
  const linked = numberIn(useSearchParams()[0].get("n") ?? "");
  return <JoinForm key={linked} linked={linked} />;
}

function JoinForm({ linked }: { linked: string }) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const isStillHere = useIsStillHere();
  const formId = useId();
  const [number, setNumber] = useState(linked);
  const [password, setPassword] = useState("");
  const resolve = useExclusiveMutation({
    async mutationFn(pair: Parameters<typeof resolveByNumber>[0]) {
      const { session_id } = await resolveByNumber(pair);
      if (!isStillHere()) return;
      goOnAir(session_id);
      await navigate(roomPath(session_id));
    },
    onError: (error) => toast.error(explainFailure(error, refusals)),
  });

  function join() {
    if (number.length < MEETING_NUMBER_LENGTH) toast.error(t(texts.numberTooShort));
    else if (password.length < PASSWORD_LENGTH) toast.error(t(texts.passwordTooShort));
    else resolve.mutate({ meeting_number: number, meeting_password: password });
  }

  const digitField = { size: "lg", inputMode: "numeric", autoComplete: "off" } as const;
  return (
    <Page
      title={t(sessionTexts.join)}
      width="narrow"
      footer={
        <>
          <Button type="submit" form={formId} size="lg" loading={resolve.isPending}>
            {t(texts.join)}
          </Button>
          <OrGetAppLink />
        </>
      }
    >
      <IconTile icon={Video} tone="brand" size="lg" className="mt-2 self-center" />
      <Form id={formId} onSubmit={join}>
        <Field label={t(texts.number)}>
          <Input
            {...digitField}
            placeholder="123 456 789"
            value={formatMeetingNumber(number)}
            onChange={(event) => setNumber(numberIn(event.target.value))}
          />
        </Field>
        <Field label={t(texts.password)}>
          <Input
            {...digitField}
            placeholder="••••"
            value={password}
            onChange={(event) => setPassword(digitsOf(event.target.value).slice(0, PASSWORD_LENGTH))}
          />
        </Field>
      </Form>
    </Page>
  );
}
