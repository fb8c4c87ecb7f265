import { useId, useRef, useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { createLiveRoom } from "@/core/live/api";
import { LIVE_BROADCAST_LANGUAGES, liveRoomPath } from "@/core/live/liveRoom";
import { silenceArrival } from "@/core/onAir/visit";
import { Button } from "@/ui/actions/Button";
import { Chip } from "@/ui/actions/Chip";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { useIsStillHere, useNavigate } from "@/ui/frame/useNavigate";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";

export function GoLiveSheet({ open, onOpenChange }: { open: boolean; onOpenChange(open: boolean): void }) {
  const formId = useId();
  const [title, setTitle] = useState("");
  const [language, setLanguage] = useState("zh");
  const navigate = useNavigate();
  const isStillHere = useIsStillHere();
  const askToSignIn = useAskToSignIn();
  const { accountId } = useAuthReady();

  const isTakenBack = useRef(false);
  const creation = useExclusiveMutation({
    mutationFn(hostId: string) {
      isTakenBack.current = false;
      return createLiveRoom(hostId, { title, language }, () => isStillHere() && !isTakenBack.current);
    },
    onSuccess: (roomId) => navigate(`${liveRoomPath(roomId)}?role=host`),
    onError: (error) => toast.error("开播失败", { description: explainFailure(error) }),
  });

  // Until the room has opened, a further press would begin another.
  const creating = creation.isPending || creation.isSuccess;

  function goLive() {
    if (accountId) creation.mutate(accountId);
    else askToSignIn("请先登录");
  }

  /** Takes the press back, also when the room has been made and its page is on the way. */
  function close() {
    isTakenBack.current = true;
    silenceArrival();
    onOpenChange(false);
  }

  return (
    <BottomSheet
      open={open}
      onOpenChange={close}
      title="🎭 开始直播"
      footer={
        <Button type="submit" form={formId} loading={creating}>
          {creating ? "创建中…" : "开始直播"}
        </Button>
      }
    >
      <Form id={formId} onSubmit={goLive}>
        <Field label="直播标题">
          <Input
            placeholder="给你的直播取个名字…"
            maxLength={LONGEST.live_rooms.title}
            value={title}
            onChange={(event) => setTitle(event.target.value)}
          />
        </Field>
        <fieldset className="grid grid-cols-3 gap-2">
          <legend className="mb-2 font-medium text-muted text-sm">我说的语言</legend>
          {LIVE_BROADCAST_LANGUAGES.map(({ code, label }) => (
            <Chip key={code} selected={code === language} onClick={() => setLanguage(code)}>
              {label}
            </Chip>
          ))}
        </fieldset>
      </Form>
    </BottomSheet>
  );
}
