import { Radio } from "lucide-react";
import { useState } from "react";
import { Link } from "react-router";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { firstText, paramsOf } from "@/core/intents/intentResult";
import { useText } from "@/core/language/useText";
import { createLiveRoom, type LiveRoomPlan } from "@/core/live/api";
import { LIVE_BROADCAST_LANGUAGES, LIVE_LIST_PATH, liveRoomPath, UNTITLED } from "@/core/live/liveRoom";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { Button } from "@/ui/actions/Button";
import { Chip } from "@/ui/actions/Chip";
import { Alert } from "@/ui/content/Alert";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { useIsStillHere, useNavigate } from "@/ui/frame/useNavigate";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { requireUserId } from "./api";
import { broadcastTexts as texts } from "./texts";

/** Opens a live room from the chat, and takes its host there. */
export default function LiveBroadcastBubble({ result, onResult }: IntentCardProps) {
  const t = useText();
  const navigate = useNavigate();
  const isStillHere = useIsStillHere();
  const params = paramsOf(result);
  const [typed, setTyped] = useState(
    firstCharacters(firstText(params, "title") ?? "", LONGEST.live_rooms.title),
  );
  const [language, setLanguage] = useState(
    LIVE_BROADCAST_LANGUAGES.find(({ code }) => code === params.lang)?.code ?? "zh",
  );
  const title = typed.trim() || UNTITLED;

  const creation = useExclusiveMutation({
    mutationFn: async (plan: LiveRoomPlan) => createLiveRoom(await requireUserId(), plan, isStillHere),
    onSuccess(roomId) {
      onResult(t(texts.created(title)));
      return navigate(`${liveRoomPath(roomId)}?role=host`);
    },
  });
  const busy = creation.isPending || creation.isSuccess;

  return (
    <IntentCard>
      <header className="flex flex-col gap-0.5">
        <p className="font-medium text-accent text-xs">{t(texts.preparing)}</p>
        <h3 className="font-semibold">
          {t({ en: texts.heading.en, zh: firstText(result.result, "name_cn") ?? texts.heading.zh })}
        </h3>
        <p className="text-muted text-sm">{t(texts.hint)}</p>
      </header>
      <Form onSubmit={() => creation.mutate({ title, language })} className="gap-3">
        <Field label={t(texts.title)}>
          <Input
            placeholder={t(texts.titlePlaceholder)}
            maxLength={LONGEST.live_rooms.title}
            disabled={busy}
            value={typed}
            onChange={(event) => setTyped(event.target.value)}
          />
        </Field>
        <fieldset disabled={busy} className="min-w-0">
          <legend className="mb-1.5 font-medium text-sm">{t(texts.language)}</legend>
          <div className="grid grid-cols-3 gap-1.5 *:whitespace-nowrap *:px-0">
            {LIVE_BROADCAST_LANGUAGES.map(({ code, label }) => (
              <Chip key={code} selected={code === language} onClick={() => setLanguage(code)}>
                {label}
              </Chip>
            ))}
          </div>
        </fieldset>
        <Button type="submit" block icon={Radio} loading={busy}>
          {t(busy ? texts.creating : texts.goLive)}
        </Button>
      </Form>
      {creation.error && (
        <Alert variant="destructive">{t(texts.failed(explainFailure(creation.error)))}</Alert>
      )}
      <Link to={LIVE_LIST_PATH} className="text-muted text-xs hover:underline">
        {t(texts.watchOthers)}
      </Link>
    </IntentCard>
  );
}
