/*
 * Edits a shop's name, bio and two pictures in a draft and saves the changes. Typing and uploads
 * both go into the draft through `edit`, and the save button waits while a picture is uploading.
 * On saving, the texts are trimmed, `toSave` turns the draft into edits, and the mall is reloaded
 * before the draft is told that it was saved. `ConflictNotice` gets the same draft and field
 * labels, and `ShopLink` shows the shop's public path.
 */
import { useIsMutating, useMutation } from "@tanstack/react-query";
import { Copy } from "lucide-react";
import { useId } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { useCopy } from "@/core/clipboard/useCopy";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { useText } from "@/core/language/useText";
import { WEB_APP_ORIGIN } from "@/core/settings";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { reloadMall } from "../queries";
import { type Shop, shopPath } from "../shop/shop";
import { saveShopSettings } from "./api";
import { ShopPictureInput } from "./ShopPictureInput";
import { settingsTexts as texts } from "./texts";

/**
 * The fields that are trimmed on saving. As a const tuple it also limits the names that `typed`
 * accepts, so a new text field has to be added here first.
 */
const TEXT_FIELDS = ["shop_name", "shop_bio", "shop_avatar_url", "shop_cover_url"] as const;

export function ShopSettingsForm({ shop }: { shop: Shop }) {
  const t = useText();
  const settings = useDraft(shop);
  const { draft, edit } = settings;
  // Both picture inputs share this key, and `useId` keeps it apart from that of another form on
  // the page.
  const uploadKey = ["shop-picture", useId()];
  // Counts running uploads under the key, so with two at once the button stays disabled until both
  // have ended, whether they succeed or fail.
  const uploading = useIsMutating({ mutationKey: uploadKey }) > 0;
  const save = useMutation({
    mutationFn: () => {
      // Turns each field into a name and value pair for `Object.fromEntries`. " Tea House "
      // becomes "Tea House", while "   " trims to an empty string and is saved as null, so a
      // cleared field has one form only.
      const trimmed = TEXT_FIELDS.map((name) => [name, draft[name]?.trim() || null]);
      // The trimmed texts come last in the spread, so they override the draft's raw ones, and the
      // other fields pass through as they are.
      return saveShopSettings(shop.id, settings.toSave({ ...draft, ...Object.fromEntries(trimmed) }));
    },
    onSuccess: () => toast.success(t(texts.saved)),
    onError: (error) => toast.error(explainFailure(error)),
    // Runs after failures too. The mutation stays pending until this promise settles, so the
    // button keeps its spinner during the reload.
    async onSettled(_, error) {
      await reloadMall();
      // Comes after the reload, so the draft isn't marked as saved before the reload has ended.
      // After an error it is skipped and the draft isn't marked as saved.
      if (!error) settings.saved();
    },
  });

  const labels = {
    shop_name: t(texts.name),
    shop_bio: t(texts.bio),
    shop_avatar_url: t(texts.avatar),
    shop_cover_url: t(texts.cover),
  };
  // Gives the value and change handler for one field. Null in the draft is shown as an empty
  // string, since React would treat a null value as uncontrolled.
  const typed = (name: (typeof TEXT_FIELDS)[number]) => ({
    value: draft[name] ?? "",
    // Stores an emptied field as null, so clearing a field that was null before brings the draft
    // back to its old value.
    onChange: ({ target }: { target: { value: string } }) => edit({ [name]: target.value || null }),
  });

  return (
    <Form onSubmit={save.mutate}>
      <Field label={labels.shop_name}>
        <Input
          maxLength={LONGEST.mall_merchants.shop_name}
          placeholder={t(texts.namePlaceholder)}
          {...typed("shop_name")}
        />
      </Field>
      <Field label={labels.shop_bio}>
        <Textarea
          rows={3}
          maxLength={LONGEST.mall_merchants.shop_bio}
          placeholder={t(texts.bioPlaceholder)}
          {...typed("shop_bio")}
        />
      </Field>
      <div className="grid gap-4 @xl:grid-cols-2">
        <Field label={labels.shop_avatar_url} hint={t(texts.avatarHint)}>
          <ShopPictureInput
            ownerId={shop.user_id}
            uploadKey={uploadKey}
            uploadLabel={texts.uploadAvatar}
            value={draft.shop_avatar_url ?? ""}
            onChange={(address) => edit({ shop_avatar_url: address || null })}
          />
        </Field>
        <Field label={labels.shop_cover_url} hint={t(texts.coverHint)}>
          <ShopPictureInput
            ownerId={shop.user_id}
            uploadKey={uploadKey}
            uploadLabel={texts.uploadCover}
            value={draft.shop_cover_url ?? ""}
            onChange={(address) => edit({ shop_cover_url: address || null })}
          />
        </Field>
      </div>
      <ConflictNotice draft={settings} labels={labels} />
      <ShopLink path={shopPath(shop)} />
      <Button type="submit" loading={save.isPending} disabled={uploading} className="@xl:self-end">
        {t(save.isPending ? texts.saving : texts.save)}
      </Button>
    </Form>
  );
}

/**
 * A null path shows an explanation in its place and hides both buttons.
 */
function ShopLink({ path }: { path: string | null }) {
  const t = useText();
  const copy = useCopy();
  // Puts the web origin before the path, as a bare path would be useless outside the app. Only the
  // button drawn for a non-null path calls this, so "null" never ends up in the link.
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
