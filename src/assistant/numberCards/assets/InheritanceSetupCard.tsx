import { ScrollText } from "lucide-react";
import { useState } from "react";
import * as z from "zod/mini";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { DoneCard, failureText, paramText } from "../CardParts";
import { type AssetCardProps, AssetForm, DigitsField } from "./AssetForm";
import { nameHeir, TRIGGER_MODES } from "./api";

const modeSchema = z.catch(z.enum(TRIGGER_MODES), "manual");

export function InheritanceSetupCard({ params, ...card }: AssetCardProps) {
  const [number, setNumber] = useState(paramText(params.zumi_number));
  const [heir, setHeir] = useState(paramText(params.heir_zumi_number));
  const [error, setError] = useState<string>();
  const mode = modeSchema.parse(params.trigger_mode);

  const setup = useExclusiveMutation({
    mutationFn: () => nameHeir(number, heir, mode),
    onSuccess: () => card.onResult(`✅ 已为 Zumi 号 ${number} 设置继承人 ${heir}（触发方式：${mode}）`),
    onError: (refusal) => setError(failureText("设置失败", refusal)),
  });

  function confirm() {
    if (!number) return setError("请提供您的 Zumi 号");
    if (!heir) return setError("请提供继承人的 Zumi 号");
    setError(undefined);
    setup.mutate();
  }

  if (setup.isSuccess) return <DoneCard>已设置完成</DoneCard>;
  return (
    <AssetForm
      {...card}
      icon={ScrollText}
      explanation="在符合触发条件时，号码将自动转给继承人。"
      confirmLabel="✅ 确认设置"
      busy={setup.isPending}
      error={error}
      onConfirm={confirm}
    >
      <DigitsField label="您的 Zumi 号" placeholder="例如 88888" value={number} onValueChange={setNumber} />
      <DigitsField label="继承人 Zumi 号" placeholder="例如 12345" value={heir} onValueChange={setHeir} />
      <p className="text-muted text-xs">
        触发方式：{mode}（{TRIGGER_MODES.join(" / ")}）
      </p>
    </AssetForm>
  );
}
