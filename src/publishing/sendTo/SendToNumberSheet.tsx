import { useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useAuth } from "@/core/auth/AuthProvider";
import { explainFailure } from "@/core/backend/explainFailure";
import { UserSearchPicker } from "@/core/chat/UserSearchPicker";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { confirm } from "@/ui/overlays/confirm";
import { type MadeVideo, withSound } from "../delivery/madeVideo";
import { sendVideo } from "./api";
import { ContactList, type Recipient } from "./ContactList";
import { texts } from "./texts";

export default function SendToNumberSheet({
  open,
  onClose,
  video,
}: {
  open: boolean;
  onClose: () => void;
  video: MadeVideo;
}) {
  const { language } = video;
  const { user } = useAuth();
  const [sendingTo, setSendingTo] = useState<string | null>(null);
  const send = useExclusiveMutation({
    async mutationFn({ user_id, display_name }: Recipient) {
      if (!user) return;
      setSendingTo(user_id);
      await sendVideo(user.id, user_id, { media_url: await withSound(video), content: video.title });
      toast.success(texts.sentTo(display_name)[language]);
      onClose();
    },
    onError: (error) => toast.error(explainFailure(error)),
    onSettled: () => setSendingTo(null),
  });

  /** A row is quickly hit beside the one that was meant, and nothing takes a message back. */
  async function pick(recipient: Recipient) {
    const title = texts.askToSend(recipient.display_name)[language];
    if (await confirm({ title, confirmLabel: texts.send[language] })) send.mutate(recipient);
  }

  return (
    <BottomSheet open={open} onOpenChange={onClose} title={texts.title[language]}>
      <Tabs defaultValue="contacts" className="min-h-96">
        <TabsList>
          <TabsTrigger value="contacts">{texts.contacts[language]}</TabsTrigger>
          <TabsTrigger value="search">{texts.byNumber[language]}</TabsTrigger>
        </TabsList>
        <TabsContent value="contacts">
          <ContactList language={language} sendingTo={sendingTo} onPick={pick} />
        </TabsContent>
        <TabsContent value="search">
          <UserSearchPicker language={language} disabled={send.isPending} onPick={pick} />
        </TabsContent>
      </Tabs>
    </BottomSheet>
  );
}
