import { Radio } from "lucide-react";
import { useState } from "react";
import { useNavigate } from "react-router";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { firstText, paramsOf } from "@/core/intents/intentResult";
import { createLiveRoom, type LiveRoomPlan } from "@/core/live/api";
import { LIVE_BROADCAST_LANGUAGES, liveRoomPath } from "@/core/live/liveRoom";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { Button } from "@/ui/actions/Button";
import { Chip } from "@/ui/actions/Chip";
import { Alert } from "@/ui/content/Alert";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { requireUserId } from "./api";

/** Opens a live room from the chat, and takes its host there. */
export default function LiveBroadcastBubble({ result, onResult }: IntentCardProps) {
  const navigate = useNavigate();
  const params = paramsOf(result);
  const [typed, setTyped] = useState(
    firstCharacters(firstText(params, "title") ?? "", LONGEST.live_rooms.title),
  );
  const [language, setLanguage] = useState(
    LIVE_BROADCAST_LANGUAGES.find(({ code }) => code === params.lang)?.code ?? "zh",
  );
  const title = typed.trim() || "直播中…";

  const creation = useExclusiveMutation({
    mutationFn: async (plan: LiveRoomPlan) => createLiveRoom(await requireUserId(), plan),
    onSuccess(roomId) {
      onResult(`✅ 直播间已创建：「${title}」，正在进入主播间…`);
      return navigate(`${liveRoomPath(roomId)}?role=host`);
    },
  });
  const busy = creation.isPending || creation.isSuccess;

  return (
    <IntentCard>
      <header className="flex flex-col gap-0.5">
        <p className="font-medium text-accent text-xs">🎙️ 准备开直播</p>
        <h3 className="font-semibold">{firstText(result.result, "name_cn") ?? "在聊天里开播"}</h3>
        <p className="text-muted text-sm">填好下面两项，一键开播。开播后会自动跳到主播控制台。</p>
      </header>
      <Form onSubmit={() => creation.mutate({ title, language })} className="gap-3">
        <Field label="直播标题">
          <Input
            placeholder="给你的直播取个名字…"
            maxLength={LONGEST.live_rooms.title}
            disabled={busy}
            value={typed}
            onChange={(event) => setTyped(event.target.value)}
          />
        </Field>
        <fieldset disabled={busy} className="min-w-0">
          <legend className="mb-1.5 font-medium text-sm">我说的语言</legend>
          <div className="grid grid-cols-3 gap-1.5 *:whitespace-nowrap *:px-0">
            {LIVE_BROADCAST_LANGUAGES.map(({ code, label }) => (
              <Chip key={code} selected={code === language} onClick={() => setLanguage(code)}>
                {label}
              </Chip>
            ))}
          </div>
        </fieldset>
        <Button type="submit" block icon={Radio} loading={busy}>
          {busy ? "创建直播间中…" : "开始直播"}
        </Button>
      </Form>
      {creation.error && <Alert variant="destructive">开播失败：{explainFailure(creation.error)}</Alert>}
      <p className="text-muted text-xs">💡 想看别人的直播？点击底部「+」→ Live。</p>
    </IntentCard>
  );
}
