import { Sparkles } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { generateAvatarTemplates, TEMPLATE_PICTURES } from "./api";
import { avatarTemplateUrl, MY_AI_AVATAR_TEMPLATES } from "./catalogue";
import { textRule, texts } from "./texts";

interface TemplateDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  onChoose: (templateId: string, scope: "all" | "view") => void;
}

export function TemplateDialog({ open, onOpenChange, onChoose }: TemplateDialogProps) {
  const t = useText(textRule);
  const [done, setDone] = useState<number | null>(null);
  // Part of every picture's address, so that a new one fetches them all again.
  const [stamp, setStamp] = useState(Date.now);

  async function generate() {
    setDone(0);
    const { generated, skipped, errors } = await generateAvatarTemplates(setDone);
    setDone(null);
    if (generated > 0 || errors.length === 0) setStamp(Date.now());
    if (errors.length === 0)
      return toast.success(t(texts.generated), {
        description: t(texts.generationCounts(generated, skipped)),
      });
    console.error("[assistant/myAIAvatar] some templates were not made:", errors);
    toast.error(t(texts.generationFailed), { description: errors[0] });
  }

  return (
    <BottomSheet
      open={open}
      onOpenChange={onOpenChange}
      title={t(texts.dialogTitle)}
      description={t(texts.recommendation)}
    >
      <Button
        variant="secondary"
        size="sm"
        className="shrink-0 max-sm:text-xs!"
        icon={Sparkles}
        loading={done !== null}
        onClick={generate}
      >
        {t(done === null ? texts.generate : texts.generating(done, TEMPLATE_PICTURES.length))}
      </Button>
      <ul className="grid grid-cols-2 gap-3">
        {MY_AI_AVATAR_TEMPLATES.map(({ id, name, emoji }) => (
          <li key={id}>
            <Card padding="none" variant="inset">
              <div className="aspect-square bg-fill">
                <img
                  key={stamp}
                  src={`${avatarTemplateUrl(settings.backendUrl, id, "head")}?v=${stamp}`}
                  alt=""
                  className="size-full object-cover"
                  onError={({ currentTarget }) => currentTarget.toggleAttribute("hidden", true)}
                />
              </div>
              <p className="truncate px-2.5 pt-2.5 font-medium text-sm">
                {emoji} {t(name)}
              </p>
              <div className="flex flex-wrap gap-1.5 p-2 *:grow *:px-1.5! *:text-xs!">
                <Button size="sm" onClick={() => onChoose(id, "all")}>
                  {t(texts.applyAll)}
                </Button>
                <Button size="sm" variant="secondary" onClick={() => onChoose(id, "view")}>
                  {t(texts.thisView)}
                </Button>
              </div>
            </Card>
          </li>
        ))}
      </ul>
    </BottomSheet>
  );
}
