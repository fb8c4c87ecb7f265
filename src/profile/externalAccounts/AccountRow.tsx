import { useMutation } from "@tanstack/react-query";
import { Check, Mail } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { untranslated } from "@/core/language/text";
import { PlatformMark } from "@/messaging/outside/PlatformMark";
import { OUTSIDE_PLATFORMS } from "@/messaging/outside/platforms";
import { Button } from "@/ui/actions/Button";
import { IconTile } from "@/ui/content/IconTile";
import { ListRow } from "@/ui/content/ListRow";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { type Platform, startBinding } from "./api";
import type { Verification } from "./VerificationCard";

const WHATSAPP_NUMBER = /^\+?\d{8,15}$/;

const REFUSALS = {
  kyc_required: untranslated("请先完成 KYC"),
  NOT_CONFIGURED: untranslated("Gmail OAuth 未配置"),
};

interface AccountRowProps {
  platform: Platform;
  name: string;
  /** Missing while the platform is not bound. */
  account?: { external_username: string | null };
  onCode(verification: Verification): void;
  onBound(): void;
}

export function AccountRow({ platform, name, account, onCode, onBound }: AccountRowProps) {
  const [number, setNumber] = useState("");
  const messenger = OUTSIDE_PLATFORMS.find((candidate) => candidate.name === platform);
  const isWhatsApp = platform === "whatsapp";

  const bind = useMutation({
    mutationFn: () => startBinding(platform, isWhatsApp ? number : undefined),
    onSuccess(step) {
      if ("url" in step) return location.assign(step.url);
      if ("token" in step) return onCode({ ...step, label: messenger?.label ?? name });
      toast.success("已绑定");
      onBound();
    },
    onError: (error) => toast.error(explainFailure(error, REFUSALS)),
  });

  function verifyNumber() {
    if (WHATSAPP_NUMBER.test(number)) bind.mutate();
    else toast.error("请输入有效的 WhatsApp 号码（含国家码）");
  }

  const bindButton = !isWhatsApp && (
    <Button
      size="sm"
      variant="soft"
      aria-label={`绑定 ${name}`}
      loading={bind.isPending}
      onClick={() => bind.mutate()}
    >
      绑定
    </Button>
  );

  return (
    <div>
      <ListRow
        truncate
        leading={
          messenger ? (
            <PlatformMark platform={messenger} />
          ) : (
            <IconTile icon={Mail} tone="danger" className="size-9!" />
          )
        }
        title={name}
        description={
          account ? `已绑定：${isWhatsApp ? "+" : ""}${account.external_username || "✓"}` : "未绑定"
        }
        trailing={account ? <Check aria-hidden className="size-5 text-success" /> : bindButton}
      />
      {isWhatsApp && !account && (
        <Form onSubmit={verifyNumber} className="flex-row gap-2 px-4 pb-4">
          <Input
            type="tel"
            aria-label="WhatsApp 号码"
            placeholder="+61400000000"
            value={number}
            onChange={(event) => setNumber(event.target.value)}
          />
          <Button type="submit" variant="soft" loading={bind.isPending}>
            发送验证
          </Button>
        </Form>
      )}
    </div>
  );
}
