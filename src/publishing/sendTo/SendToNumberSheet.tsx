/*
 * Sends a finished video as a chat message to one person, taken from the contacts or found by
 * search. Both tabs lead to the same confirmation, where the words below the video can still be
 * edited. Confirming starts the mutation, which gets the video's address from withSound, sends the
 * message, reports success and closes the sheet. Meanwhile sendingTo marks the contact's row and
 * locks the list.
 */
import { useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useAuth } from "@/core/auth/AuthProvider";
import { explainFailure } from "@/core/backend/explainFailure";
import { UserSearchPicker } from "@/core/chat/UserSearchPicker";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { Field } from "@/ui/forms/Field";
import { Textarea } from "@/ui/forms/Textarea";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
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
  const [picked, setPicked] = useState<Recipient | null>(null);
  // Kept apart from picked, so that the name stays in the question while the dialog closes.
  const [asking, setAsking] = useState(false);
  // The title is often what was said to My AI: "a birthday video for my mum, she is turning sixty".
  const [edited, setWords] = useState<string | null>(null);
  // Null means that nothing was typed yet. An emptied field is "" and stays empty, where || would
  // bring the title back.
  const words = edited ?? video.title;
  const send = useExclusiveMutation({
    async mutationFn({ user_id, display_name }: Recipient) {
      if (!user) return;
      // Set before the video is prepared, so that the spinner covers that wait as well as the
      // sending.
      setSendingTo(user_id);
      const media_url = await withSound(video);
      // Without an address no message goes out, and the sheet stays open for another try.
      if (!media_url) return;
      await sendVideo(user.id, user_id, { media_url, content: words.trim() });
      toast.success(texts.sentTo(display_name)[language]);
      onClose();
    },
    onError: (error) => toast.error(explainFailure(error)),
    // Runs after success, failure and the early returns alike; otherwise the contact list would
    // stay disabled.
    onSettled: () => setSendingTo(null),
  });

  /** A row is quickly hit beside the one that was meant, and nothing takes a message back. */
  function pick(recipient: Recipient) {
    setPicked(recipient);
    setAsking(true);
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
      <ConfirmDialog
        open={asking}
        onOpenChange={setAsking}
        title={texts.askToSend(picked?.display_name ?? "")[language]}
        confirmLabel={texts.send[language]}
        onConfirm={() => {
          setAsking(false);
          if (picked) send.mutate(picked);
        }}
      >
        <Field label={texts.words[language]}>
          <Textarea
            rows={2}
            maxLength={LONGEST.chat_messages.content}
            value={words}
            onChange={({ target }) => setWords(target.value)}
          />
        </Field>
      </ConfirmDialog>
    </BottomSheet>
  );
}
