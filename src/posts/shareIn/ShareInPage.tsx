/*
 * Lets the user send on what was shared into the app: it previews the payload, takes a caption and
 * offers destinations. The caption, the chosen destination and the sending state live in one hook;
 * the page displays them and reports edits through the same change function. The address may ask
 * for a destination by its "to" parameter. Submitting the form, also from the footer, starts the
 * sending.
 */
import { Clapperboard, Newspaper, PenLine, Sparkles, UserRound } from "lucide-react";
import { useId } from "react";
import { useSearchParams } from "react-router";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { CardButton } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Textarea } from "@/ui/forms/Textarea";
import { Page } from "@/ui/frame/Page";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { texts as publishTexts } from "../publish/texts";
import { SharePreview } from "./SharePreview";
import { textRule, texts } from "./texts";
import { useSharedPayload } from "./useSharedPayload";
import { useShareIn } from "./useShareIn";

/**
 * Each key does several jobs: it is the value of the "to" parameter, the destination given to the
 * hook and the name of the button's text. Renaming one means changing all of these. "as const"
 * keeps the keys as literal types, so that texts[key] can be checked.
 */
const DESTINATIONS = [
  { key: "moment", icon: Sparkles },
  { key: "video", icon: Clapperboard },
  { key: "article", icon: PenLine },
  { key: "news", icon: Newspaper },
  { key: "friend", icon: UserRound },
] as const;

export default function ShareInPage() {
  const t = useText(textRule);
  // The submit button sits in the page's footer, outside the form, and this id is what ties them
  // together.
  const formId = useId();
  const payload = useSharedPayload();
  const [query] = useSearchParams();
  // Looking the parameter up in the list admits known keys only: "?to=news" gives "news", while a
  // missing or unknown value gives undefined and leaves the choice to the hook.
  const asked = DESTINATIONS.find(({ key }) => key === query.get("to"))?.key;
  const { caption, destination, change, send, isSending } = useShareIn(payload, asked);

  return (
    <Page
      title={t(texts.title)}
      width="narrow"
      footer={
        <>
          {destination !== "friend" && (
            <p className="text-center text-muted text-xs">{t(publishTexts.isPublic)}</p>
          )}
          <Button type="submit" form={formId} size="lg" block loading={isSending}>
            {t(isSending ? texts.sharing : texts.share)}
          </Button>
        </>
      }
    >
      <SharePreview payload={payload} />
      {payload.files.length > 1 && <Alert variant="warning">{t(texts.onlyOneFile)}</Alert>}
      <Form id={formId} onSubmit={send}>
        <Field label={t(texts.caption)}>
          <Textarea
            autoGrow
            className="max-h-[50dvh] min-h-28"
            maxLength={LONGEST.posts.description}
            placeholder={t(texts.captionHint)}
            value={caption}
            onChange={(event) => change({ caption: event.target.value })}
          />
        </Field>
      </Form>
      <fieldset>
        <legend className="mb-2 font-medium text-sm">{t(texts.sendTo)}</legend>
        <div className="grid grid-cols-5 gap-2 max-[22rem]:grid-cols-3">
          {DESTINATIONS.map(({ key, icon: Icon }) => (
            <CardButton
              key={key}
              padding="sm"
              aria-pressed={key === destination}
              onClick={() => change({ destination: key })}
              className="flex flex-col items-center gap-1.5 px-0 text-center text-xs aria-pressed:text-accent"
            >
              <Icon aria-hidden className="size-5" />
              {t(texts[key])}
            </CardButton>
          ))}
        </div>
      </fieldset>
    </Page>
  );
}
