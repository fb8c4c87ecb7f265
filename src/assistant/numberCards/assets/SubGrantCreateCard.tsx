import { KeyRound } from "lucide-react";
import { useState } from "react";
import * as z from "zod/mini";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { toggled } from "@/ui/forms/toggled";
import { DoneCard, failureText, paramText, saidAmount } from "../CardParts";
import { type AssetCardProps, AssetForm, DigitsField } from "./AssetForm";
import { createSubGrant } from "./api";

const SUBGRANT_SCOPES = [
  { key: "call", label: "通话" },
  { key: "message", label: "消息" },
  { key: "share_qr", label: "二维码分享" },
] as const;
const DEFAULT_DAYS = 30;

const scopesSchema = z.catch(z.array(z.enum(SUBGRANT_SCOPES.map(({ key }) => key))).check(z.minLength(1)), [
  "call",
]);

export function SubGrantCreateCard({ params, ...card }: AssetCardProps) {
  const [number, setNumber] = useState(paramText(params.zumi_number));
  const [grantee, setGrantee] = useState(paramText(params.grantee_zumi_number));
  const [scopes, setScopes] = useState(() => scopesSchema.parse(params.scopes));
  const [days, setDays] = useState(saidAmount(params.duration_days) ?? String(DEFAULT_DAYS));
  const [error, setError] = useState<string>();
  const duration_days = Math.max(Math.round(Number(days) || DEFAULT_DAYS), 1);

  const grant = useExclusiveMutation({
    mutationFn: createSubGrant,
    onSuccess: () =>
      card.onResult(
        `✅ 已授权 ${grantee} 使用 Zumi 号 ${number}（${scopes.join("/")}，${duration_days} 天）`,
      ),
    onError: (refusal) => setError(failureText("授权失败", refusal)),
  });

  const toggle = (key: (typeof scopes)[number]) => setScopes(toggled(scopes, key));

  function confirm() {
    if (!number || !grantee) return setError("请填写 Zumi 号和被授权人");
    if (!days && params.duration_days === "") return setError("请填写有效天数");
    if (scopes.length === 0) return setError("至少选择一项授权范围");
    setError(undefined);
    grant.mutate({ zumi_number: number, grantee_zumi_number: grantee, scopes, duration_days });
  }

  if (grant.isSuccess) return <DoneCard>授权已生效</DoneCard>;
  return (
    <AssetForm
      {...card}
      icon={KeyRound}
      explanation="所有权不变，仅授权对方在指定范围内临时使用。"
      confirmLabel="✅ 确认授权"
      busy={grant.isPending}
      error={error}
      onConfirm={confirm}
    >
      <DigitsField label="您的 Zumi 号" placeholder="例如 88888" value={number} onValueChange={setNumber} />
      <DigitsField
        label="被授权人 Zumi 号"
        placeholder="例如 12345"
        value={grantee}
        onValueChange={setGrantee}
      />
      <fieldset>
        <legend className="mb-1.5 font-medium text-sm">授权范围</legend>
        <ChipRow wrap>
          {SUBGRANT_SCOPES.map(({ key, label }) => (
            <Chip key={key} selected={scopes.includes(key)} onClick={() => toggle(key)}>
              {label}
            </Chip>
          ))}
        </ChipRow>
      </fieldset>
      <DigitsField label="有效天数" type="number" placeholder="30" value={days} onValueChange={setDays} />
    </AssetForm>
  );
}
