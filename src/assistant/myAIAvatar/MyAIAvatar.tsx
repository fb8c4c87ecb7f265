import { useQuery } from "@tanstack/react-query";
import { Check, ImageIcon } from "lucide-react";
import { useState } from "react";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { Alert } from "@/ui/content/Alert";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { contestPagesQuery } from "./api";
import { AVATAR_FRAMING_ASPECT, AVATAR_FRAMING_LABELS, AVATAR_FRAMINGS, type Framing } from "./catalogue";
import { lookOf } from "./look";
import { TemplateDialog } from "./TemplateDialog";
import { textRule, texts } from "./texts";
import { useMyAIAvatar } from "./useMyAIAvatar";

export default function MyAIAvatar() {
  const t = useText(textRule);
  const avatar = useMyAIAvatar();
  const [framing, setFraming] = useState<Framing>("head");
  const [choosing, setChoosing] = useState(false);
  const chooser = useFileChooser({ accept: "image/*" }, (file) => avatar.upload({ framing, file }));
  const { pictures, source } = avatar.look;
  const { conflicts } = avatar.edits;
  const isPublic = Boolean(useQuery(contestPagesQuery(avatar.stored.data?.id)).data);
  const picture = pictures[framing];

  return (
    <Page
      width="narrow"
      title="🎨 My AI Avatar"
      backFallback="/home/profile"
      actions={
        <Button
          size="sm"
          loading={avatar.saving}
          disabled={!avatar.stored.data || avatar.uploading}
          onClick={avatar.save}
        >
          {t(texts.save)}
        </Button>
      }
    >
      <p className="text-muted text-sm">{t(texts.intro)}</p>
      {isPublic && <Alert variant="warning">{t(texts.isPublic)}</Alert>}
      <QueryView query={avatar.stored}>
        {() => (
          <Tabs
            value={framing}
            onValueChange={(value) => setFraming(AVATAR_FRAMINGS.find((key) => key === value) ?? "head")}
          >
            <TabsList>
              {AVATAR_FRAMINGS.map((key) => (
                <TabsTrigger key={key} value={key} className="flex-1">
                  {t(AVATAR_FRAMING_LABELS[key])}
                  {pictures[key] && <Check aria-hidden className="text-success" />}
                </TabsTrigger>
              ))}
            </TabsList>
            <TabsContent value={framing}>
              <div
                className="mx-auto my-2 h-72 short:h-52 max-w-full"
                style={{ aspectRatio: AVATAR_FRAMING_ASPECT[framing] }}
              >
                {picture ? (
                  <img
                    key={picture}
                    src={picture}
                    alt={t(AVATAR_FRAMING_LABELS[framing])}
                    className="size-full animate-fade-in rounded-sheet border bg-fill object-cover shadow-card"
                  />
                ) : (
                  <div className="flex size-full flex-col items-center justify-center gap-2 rounded-sheet border-2 border-line-strong border-dashed text-muted text-sm">
                    <ImageIcon aria-hidden className="size-8" />
                    {t(texts.notSet)}
                  </div>
                )}
              </div>
              <div className="grid grid-cols-2 gap-2.5 *:px-2!">
                <Button variant="secondary" loading={avatar.uploading} onClick={chooser.choose}>
                  {t(texts.uploadImage)}
                </Button>
                <Button variant="soft" onClick={() => setChoosing(true)}>
                  {t(texts.chooseTemplate)}
                </Button>
                {picture && (
                  <Button variant="ghost" className="col-span-2" onClick={() => avatar.remove(framing)}>
                    {t(texts.remove)}
                  </Button>
                )}
              </div>
              <ConflictNotice
                draft={avatar.edits}
                labels={{
                  head_url: t(AVATAR_FRAMING_LABELS.head),
                  half_url: t(AVATAR_FRAMING_LABELS.half),
                  full_url: t(AVATAR_FRAMING_LABELS.full),
                  source: t(texts.source),
                  template_id: t(texts.template),
                }}
                values={{
                  head_url: <Thumbnail url={conflicts.head_url} />,
                  half_url: <Thumbnail url={conflicts.half_url} />,
                  full_url: <Thumbnail url={conflicts.full_url} />,
                  source: t(texts[lookOf(conflicts).source]),
                }}
              />
              <p className="text-center text-muted text-sm">{t(texts.source) + t(texts[source])}</p>
            </TabsContent>
          </Tabs>
        )}
      </QueryView>
      {chooser.input}
      <TemplateDialog
        open={choosing}
        onOpenChange={setChoosing}
        onChoose={(templateId, scope) => {
          avatar.applyTemplate(templateId, scope === "all" ? AVATAR_FRAMINGS : [framing]);
          setChoosing(false);
        }}
      />
    </Page>
  );
}

function Thumbnail({ url }: { url: string | null | undefined }) {
  return url ? <img src={url} alt="" className="size-12 rounded-control object-cover" /> : "—";
}
