/*
 * Lets the user choose a template or upload a photo as avatar, preview it, and save it. The
 * choices made here are kept apart from the stored avatar and override it only where they are set,
 * so the page follows the stored data until the user acts. From both it derives one template and
 * one photo, and the photo, if present, wins in the preview and in `save`. Halo and effect have
 * their own state, which does not reach the saved value.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { TemplateAvatar } from "@/core/avatar/TemplateAvatar";
import {
  AVATAR_TEMPLATE_PREFIX,
  AVATAR_TEMPLATES,
  type AvatarTemplate,
  templateOfAvatar,
} from "@/core/avatar/templates";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { useGoBack } from "@/ui/frame/useGoBack";
import { saveAvatar, storedAvatarQuery } from "./api";
import { EffectsTab, HaloRing, HaloTab } from "./DecorationTabs";
import { EFFECTS, HALOS } from "./decorations";
import { TemplatesTab } from "./TemplatesTab";
import { texts } from "./texts";
import { UploadTab } from "./UploadTab";

/**
 * Each value serves as the tab's id and as the key of its label in `texts`, so a new tab needs an
 * entry there too.
 */
const TABS = ["templates", "upload", "halo", "effects"] as const;

export default function AvatarEditor() {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const goBack = useGoBack();
  const { user, refresh } = useAuth();
  const stored = useQuery(storedAvatarQuery(user?.id));
  const storedTemplate = templateOfAvatar(stored.data?.url);
  // The stored URL stands for either a template or a photo. It is treated as a photo only if no
  // template matches it.
  const storedPhoto = storedTemplate ? null : stored.data?.url;

  // Undefined means that the user has not chosen yet, which is what lets the stored avatar show
  // through.
  const [pickedTemplate, setTemplate] = useState<AvatarTemplate>();
  const [uploadedPhoto, setPhoto] = useState<string>();
  const [openedTab, setTab] = useState<string>();
  const [haloId, setHaloId] = useState(HALOS[0].id);
  const [effectId, setEffectId] = useState(EFFECTS[0].id);
  const [uploading, setUploading] = useState(false);
  const [saving, run] = useExclusive();

  // There is always a template to fall back on, so the preview has something to draw for a user
  // with no stored avatar.
  const template = pickedTemplate ?? storedTemplate ?? AVATAR_TEMPLATES[0];
  // Until a tab is opened by hand, a stored photo leads to the upload tab and anything else to the
  // templates.
  const tab = openedTab ?? (storedPhoto ? "upload" : "templates");
  // The preview shows what Save would store. The halo and the effect are only tried on.
  const photo = pickedTemplate ? null : (uploadedPhoto ?? storedPhoto);
  const halo = HALOS.find(({ id }) => id === haloId) ?? HALOS[0];

  // The picked template has to be cleared, because it takes precedence over a photo and would hide
  // the new upload. The reverse needs no clearing: picking a template already sets `photo` to
  // null.
  function pickPhoto(url: string) {
    setPhoto(url);
    setTemplate(undefined);
  }

  async function save() {
    if (!user) return askToSignIn(t(texts.signIn));
    // Without a choice there is nothing to write: another device may have chosen meanwhile.
    const isChosen = pickedTemplate || uploadedPhoto || !stored.data?.url;
    // With a stored photo and no new choice, the write is skipped and the page still reports
    // success and goes back. With nothing stored, the first template is written although the user
    // picked none.
    const { error } = isChosen
      ? await saveAvatar(user.id, photo ?? AVATAR_TEMPLATE_PREFIX + template.id)
      : { error: null };
    // On failure the page stays open with its choices intact, so the user can try again.
    if (error) {
      console.error("[assistant/avatarEditor] the avatar was not saved:", error);
      return toast.error(t(texts.saveFailed));
    }
    // Not awaited, so going back does not wait for the refreshed user.
    void refresh();
    toast.success(t(texts.saved));
    goBack();
  }

  // Save is disabled until the stored avatar has loaded, because `save` would take missing data
  // for "nothing stored" and write the default template over it. It is also disabled during an
  // upload, whose photo is not known yet.
  return (
    <Page
      title={t(texts.title)}
      actions={
        <Button size="sm" loading={saving} disabled={!stored.data || uploading} onClick={() => run(save)}>
          {t(texts.save)}
        </Button>
      }
    >
      <QueryView query={stored}>
        {() => (
          <>
            <figure className="flex flex-col items-center gap-3">
              <div className="relative p-2">
                <HaloRing color={halo.color} animation="pulse" />
                {photo ? (
                  <img src={photo} alt="" className="size-30 rounded-full bg-fill object-cover" />
                ) : (
                  <TemplateAvatar template={template} size={120} />
                )}
              </div>
              <figcaption className="text-title">{t(photo ? texts.myPhoto : template.name)}</figcaption>
            </figure>
            <Tabs value={tab} onValueChange={setTab}>
              <TabsList>
                {TABS.map((value) => (
                  <TabsTrigger key={value} value={value} className="grow">
                    {t(texts[value])}
                  </TabsTrigger>
                ))}
              </TabsList>
              <TabsContent value="templates">
                <TemplatesTab selectedId={photo ? undefined : template.id} onSelect={setTemplate} />
              </TabsContent>
              <TabsContent value="upload">
                <UploadTab onPhotoSelect={pickPhoto} onUploadingChange={setUploading} />
              </TabsContent>
              <TabsContent value="halo">
                <p className="text-muted text-xs">{t(texts.triedOn)}</p>
                <HaloTab selectedId={haloId} onSelect={setHaloId} />
              </TabsContent>
              <TabsContent value="effects">
                <p className="text-muted text-xs">{t(texts.triedOn)}</p>
                <EffectsTab selectedId={effectId} onSelect={setEffectId} />
              </TabsContent>
            </Tabs>
          </>
        )}
      </QueryView>
    </Page>
  );
}
