import { useId, useState } from "react";
import { LIVE_BROADCAST_LANGUAGES } from "@/core/live/liveRoom";
import { useGoLive } from "@/core/live/useGoLive";
import { Button } from "@/ui/actions/Button";
import { Chip } from "@/ui/actions/Chip";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";

export function GoLiveSheet({ open, onOpenChange }: { open: boolean; onOpenChange(open: boolean): void }) {
  const formId = useId();
  const [title, setTitle] = useState("");
  const [language, setLanguage] = useState("zh");
  const { goLive, isCreating } = useGoLive();

  return (
    <BottomSheet
      open={open}
      onOpenChange={onOpenChange}
      title="🎭 开始直播"
      footer={
        <Button type="submit" form={formId} loading={isCreating}>
          {isCreating ? "创建中…" : "开始直播"}
        </Button>
      }
    >
      <Form id={formId} onSubmit={() => goLive({ title, language })}>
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
