import { useMutation } from "@tanstack/react-query";
import { Copy } from "lucide-react";
import { toast } from "sonner";
import * as z from "zod/mini";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { useCopy } from "@/core/clipboard/useCopy";
import { useText } from "@/core/language/useText";
import { WEB_APP_ORIGIN } from "@/core/settings";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { Form } from "@/ui/forms/Form";
import { FormField } from "@/ui/forms/FormField";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { useZodForm } from "@/ui/forms/useZodForm";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { reloadMall } from "../queries";
import { type Shop, shopPath } from "../shop/shop";
import { type ShopSettings, saveShopSettings } from "./api";
import { ShopPictureInput } from "./ShopPictureInput";
import { settingsTexts as texts } from "./texts";

const optionalText = (maxLength: number) =>
  z.pipe(
    z.string().check(z.trim(), z.maxLength(maxLength)),
    z.transform((text) => text || null),
  );

const shopSettingsSchema = z.object({
  shop_name: optionalText(40),
  shop_bio: optionalText(500),
  shop_avatar_url: optionalText(32_000),
  shop_cover_url: optionalText(32_000),
});

interface ShopSettingsFormProps {
  shop: Shop;
}

export function ShopSettingsForm({ shop }: ShopSettingsFormProps) {
  const t = useText();
  const form = useZodForm(shopSettingsSchema, {
    defaultValues: {
      shop_name: shop.shop_name ?? "",
      shop_bio: shop.shop_bio ?? "",
      shop_avatar_url: shop.shop_avatar_url ?? "",
      shop_cover_url: shop.shop_cover_url ?? "",
    },
  });
  const save = useMutation({
    mutationFn: (settings: ShopSettings) => unwrap(saveShopSettings(shop.id, settings)),
    onError: (error) => toast.error(explainFailure(error)),
    onSuccess: () => {
      toast.success(t(texts.saved));
      return reloadMall();
    },
  });

  return (
    <Form onSubmit={form.handleSubmit((settings) => save.mutate(settings))}>
      <FormField form={form} name="shop_name" label={t(texts.name)}>
        {(field) => (
          <Input
            maxLength={LONGEST.mall_merchants.shop_name}
            placeholder={t(texts.namePlaceholder)}
            {...field}
          />
        )}
      </FormField>
      <FormField form={form} name="shop_bio" label={t(texts.bio)}>
        {(field) => (
          <Textarea
            rows={3}
            maxLength={LONGEST.mall_merchants.shop_bio}
            placeholder={t(texts.bioPlaceholder)}
            {...field}
          />
        )}
      </FormField>
      <div className="grid gap-4 @xl:grid-cols-2">
        <FormField form={form} name="shop_avatar_url" label={t(texts.avatar)} hint={t(texts.avatarHint)}>
          {({ value, onChange }) => (
            <ShopPictureInput
              ownerId={shop.user_id}
              uploadLabel={texts.uploadAvatar}
              value={value}
              onChange={onChange}
            />
          )}
        </FormField>
        <FormField form={form} name="shop_cover_url" label={t(texts.cover)} hint={t(texts.coverHint)}>
          {({ value, onChange }) => (
            <ShopPictureInput
              ownerId={shop.user_id}
              uploadLabel={texts.uploadCover}
              value={value}
              onChange={onChange}
            />
          )}
        </FormField>
      </div>
      <ShopLink path={shopPath(shop)} />
      <Button type="submit" loading={save.isPending} className="@xl:self-end">
        {t(save.isPending ? texts.saving : texts.save)}
      </Button>
    </Form>
  );
}

function ShopLink({ path }: { path: string | null }) {
  const t = useText();
  const copy = useCopy();
  const copyShopLink = () => copy(`${WEB_APP_ORIGIN}${path}`, texts.copied, texts.copyFailed);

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
