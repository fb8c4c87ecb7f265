/*
 * Collects a new creation in a bottom sheet and saves it as a draft. The form keeps prices as
 * typed text; the schema checks them on submitting and turns them into numbers or null. The texts
 * and prices then go to the newCreation deed together with the files' identities, while the files
 * themselves travel beside it as means. When the deed is done, a toast appears and the caller is
 * told to close the sheet.
 */
import { useId } from "react";
import { Controller } from "react-hook-form";
import { toast } from "sonner";
import * as z from "zod/mini";
import { useDeed } from "@/core/deeds/useDeed";
import type { Text } from "@/core/language/text";
import { identityOf } from "@/posts/feed/api";
import { Button } from "@/ui/actions/Button";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Form } from "@/ui/forms/Form";
import { FormField } from "@/ui/forms/FormField";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { useZodForm } from "@/ui/forms/useZodForm";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { FileSlot } from "../panelKit/controls/FileSlot";
import { blankToNull } from "../panelKit/display/figures";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { newCreation } from "./api";
import type { CreationKind } from "./kinds";
import { texts } from "./texts";

const HIGHEST_PRICE = 1e9;
/**
 * Turns the text of a price field into a number, or into null when it is blank. "12.50" becomes
 * 12.5, and "0" stays 0, so a price of zero differs from no price. "abc" gives NaN, which fails
 * both comparisons, as do a negative amount and anything above the limit.
 */
const price = (error: string) =>
  z.pipe(
    z.string().check(z.refine((text) => Number(text) >= 0 && Number(text) <= HIGHEST_PRICE, { error })),
    z.transform((text) => (text.trim() ? Number(text) : null)),
  );

/**
 * Built from t so that the messages come in the reader's language. The title is trimmed before its
 * length is checked, so spaces alone are refused. Both files may stay null.
 */
const creationSchema = (t: (text: Text) => string) =>
  z.object({
    title: z.string().check(z.trim(), z.minLength(1, t(texts.titleRequired))),
    description: z.pipe(
      z.string(),
      z.transform((text: string) => blankToNull(text)),
    ),
    price_quon: price(t(texts.invalidQuon)),
    price_usd: price(t(texts.invalidUsd)),
    cover: z.nullable(z.instanceof(File)),
    asset: z.nullable(z.instanceof(File)),
  });

interface CreateCreationDialogProps {
  kind: CreationKind;
  userId: string | null;
  onClose(): void;
}

/**
 * The sheet is open for as long as this is mounted, so the caller closes it by no longer rendering
 * it in onClose.
 */
export function CreateCreationDialog({ kind, userId, onClose }: CreateCreationDialogProps) {
  const t = useConsoleText();
  const formId = useId();
  const form = useZodForm(creationSchema(t), {
    defaultValues: { title: "", description: "", price_quon: "", price_usd: "", cover: null, asset: null },
  });
  const save = useDeed(newCreation(kind), {
    // Puts a deed's work back into the fields, which hold text: a null price becomes blank and
    // 12.5 becomes "12.5". The files are not part of the work, so the current values are spread
    // first and keep whatever is chosen.
    restore: ({ work: { title, description, price_quon, price_usd } }) =>
      form.reset({
        ...form.getValues(),
        title,
        description: description ?? "",
        price_quon: String(price_quon ?? ""),
        price_usd: String(price_usd ?? ""),
      }),
    onDone() {
      toast.success(t(texts.saved));
      onClose();
    },
  });
  // Without a user there is no creator to save for, so submitting skips validation and only asks
  // to sign in.
  const submit = userId
    ? form.handleSubmit(({ asset, cover, ...work }) => {
        // The order is fixed, asset before cover, and a file not chosen leaves null in its place,
        // so positions do not shift.
        const files = [asset, cover].map((file) => file && identityOf(file));
        save.mutate({ creatorId: userId, work, files }, { means: { asset, cover } });
      })
    : () => toast.error(t(texts.signIn));

  // A Controller ties FileSlot to the form, as the value is a File and not text. Clearing sets
  // null, the same value the schema accepts for no file.
  const fileField = (name: "cover" | "asset", accept: string, hint?: Text) => (
    <fieldset className="min-w-0 space-y-1.5">
      <legend className="font-medium text-muted text-sm">{t(texts[name])}</legend>
      <Controller
        control={form.control}
        name={name}
        render={({ field: { value, onChange } }) => (
          <FileSlot
            accept={accept}
            fileName={value?.name}
            onChoose={onChange}
            onClear={() => onChange(null)}
          />
        )}
      />
      {hint && <p className="text-muted text-xs">{t(hint)}</p>}
    </fieldset>
  );

  // While saving, the sheet cannot be dismissed and Cancel is disabled. The save button sits in
  // the footer, outside the form element, and submits it through the shared form id.
  return (
    <BottomSheet
      open
      title={t(texts.createKind(kind.label))}
      dismissible={!save.isPending}
      onOpenChange={onClose}
      footer={
        <>
          <Button variant="secondary" disabled={save.isPending} onClick={onClose}>
            {t(words.cancel)}
          </Button>
          <Button type="submit" form={formId} loading={save.isPending}>
            {t(texts.saveDraft)}
          </Button>
        </>
      }
    >
      <Form id={formId} onSubmit={submit}>
        <FormField form={form} name="title" label={t(texts.workTitle)}>
          {(field) => (
            <Input
              maxLength={LONGEST.creator_images.title}
              placeholder={t(texts.titlePlaceholder)}
              {...field}
            />
          )}
        </FormField>
        <FormField form={form} name="description" label={t(texts.description)}>
          {(field) => (
            <Textarea
              rows={3}
              maxLength={LONGEST.creator_images.description}
              placeholder={t(texts.optional)}
              {...field}
            />
          )}
        </FormField>
        <div className="grid grid-cols-2 gap-3">
          <FormField form={form} name="price_quon" label="Quon">
            {({ onChange, ...field }) => (
              <AmountInput placeholder="0.00" {...field} onValueChange={onChange} />
            )}
          </FormField>
          <FormField form={form} name="price_usd" label="USD">
            {({ onChange, ...field }) => (
              <AmountInput placeholder="0.00" {...field} onValueChange={onChange} />
            )}
          </FormField>
        </div>
        {fileField("cover", "image/*")}
        {fileField("asset", kind.accept, texts.assetHint)}
      </Form>
    </BottomSheet>
  );
}
