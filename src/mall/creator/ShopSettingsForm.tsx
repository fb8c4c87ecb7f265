import { useMutation } from "@tanstack/react-query";
import { Copy } from "lucide-react";
import { type ChangeEvent, useState } from "react";
import { toast } from "sonner";
import { unwrap } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { copyText } from "@/platform/clipboard";
import { Button } from "@/ui/Button";
import { ButtonLink } from "@/ui/ButtonLink";
import { Card } from "@/ui/Card";
import { Field } from "@/ui/Field";
import { Form } from "@/ui/Form";
import { Input } from "@/ui/Input";
import { Textarea } from "@/ui/Textarea";
import { reloadMall } from "../queries";
import { type Shop, shopPath } from "../shop/shop";
import { type ShopSettings, saveShopSettings } from "./api";
import { settingsTexts as texts } from "./texts";

interface ShopSettingsFormProps {
  shop: Shop;
}

export function ShopSettingsForm({ shop }: ShopSettingsFormProps) {
  const t = useText("zhOnly");
  const [edits, setEdits] = useState<Partial<ShopSettings>>({});
  const settings = { ...shop, ...edits };
  const save = useMutation({
    mutationFn: () => unwrap(saveShopSettings(shop.id, settings)),
    onError: (error) => toast.error(error.message),
    onSuccess: () => {
      toast.success(t(texts.saved));
      return reloadMall();
    },
  });

  const bind = (key: keyof ShopSettings) => ({
    value: settings[key] ?? "",
    onChange: (event: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      setEdits({ ...edits, [key]: event.target.value }),
  });

  return (
    <Form onSubmit={save.mutate}>
      <Field label={t(texts.name)}>
        <Input maxLength={40} placeholder={t(texts.namePlaceholder)} {...bind("shop_name")} />
      </Field>
      <Field label={t(texts.bio)}>
        <Textarea rows={3} maxLength={500} placeholder={t(texts.bioPlaceholder)} {...bind("shop_bio")} />
      </Field>
      <div className="grid gap-4 @xl:grid-cols-2">
        <Field label={t(texts.avatar)} hint={t(texts.avatarHint)}>
          <Input inputMode="url" placeholder="https://..." {...bind("shop_avatar_url")} />
        </Field>
        <Field label={t(texts.cover)} hint={t(texts.coverHint)}>
          <Input inputMode="url" placeholder="https://..." {...bind("shop_cover_url")} />
        </Field>
      </div>
      <ShopLink path={shopPath(shop)} />
      <Button type="submit" loading={save.isPending} disabled={save.isPending} className="@xl:self-end">
        {t(save.isPending ? texts.saving : texts.save)}
      </Button>
    </Form>
  );
}

function ShopLink({ path }: { path: string | null }) {
  const t = useText("zhOnly");

  async function copyShopLink() {
    if (await copyText(`${window.location.origin}${path}`)) toast.success(t(texts.copied));
    else toast.error(t(texts.copyFailed));
  }

  return (
    <Card className="flex flex-wrap items-center justify-between gap-3 text-sm">
      <div className="min-w-0">
        <p className="font-medium">🔗 {t(texts.link)}</p>
        <p className="wrap-anywhere text-muted">{path ?? t(texts.noNumber)}</p>
      </div>
      {path && (
        <div className="flex gap-2">
          <Button variant="secondary" size="sm" icon={Copy} onClick={copyShopLink}>
            {t(texts.copy)}
          </Button>
          <ButtonLink to={path} variant="soft" size="sm">
            {t(texts.open)}
          </ButtonLink>
        </div>
      )}
    </Card>
  );
}
