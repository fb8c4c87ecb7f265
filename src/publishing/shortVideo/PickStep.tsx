/*
 * Offers three ways to get a video: recording, choosing a file or asking My AI. Recording is left
 * to the parent, a chosen file reaches it through onPicked only after passing the checks here, and
 * the third way opens the chat with a ready request.
 */
import { ChevronRight } from "lucide-react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { refusal } from "@/core/backend/outcome";
import { useOpenMyAIChat } from "@/core/chat/useOpenMyAIChat";
import { useText } from "@/core/language/useText";
import { isPlayedEverywhere } from "@/platform/isPlayedEverywhere";
import { CardButton } from "@/ui/content/Card";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { texts } from "./texts";

/**
 * Equals 104,857,600 bytes. A file of exactly this size still passes, since only larger ones are
 * turned down.
 */
const LARGEST_VIDEO_BYTES = 100 * 1024 * 1024;

export function PickStep({ onRecord, onPicked }: { onRecord: () => void; onPicked: (video: File) => void }) {
  const t = useText();
  const openMyAIChat = useOpenMyAIChat(t(texts.pleaseSignIn));
  // The accept filter is only a hint to the file dialog, so the type is tested again. Type and
  // size come first because they are known at once, while the playability test must be awaited.
  // The first check that fails shows its toast and ends the chain.
  const picker = useFileChooser({ accept: "video/*" }, async (file) => {
    if (!file.type.startsWith("video/")) toast.error(t(texts.notAVideo));
    else if (file.size > LARGEST_VIDEO_BYTES) toast.error(t(texts.tooLarge));
    // Before anything is typed for a video that its upload would turn down.
    else if (!(await isPlayedEverywhere(file)))
      toast.error(explainFailure(refusal("VIDEO_NOT_PLAYABLE")), { duration: 10_000 });
    else onPicked(file);
  });

  const generate = () => openMyAIChat(t(texts.askForVideo));

  // Each way carries its own action, so the cards below are drawn alike, and another way needs
  // only another entry.
  const ways = [
    { icon: "📹", name: texts.record, hint: texts.recordHint, choose: onRecord },
    { icon: "📁", name: texts.upload, hint: texts.uploadHint, choose: picker.choose },
    { icon: "✨", name: texts.generate, hint: texts.generateHint, choose: generate },
  ];
  return (
    <>
      <header className="flex flex-col gap-1 py-4 text-center">
        <h2 className="text-headline">{t(texts.howToStart)}</h2>
        <p className="text-muted">{t(texts.pickAWay)}</p>
      </header>
      {ways.map(({ icon, name, hint, choose }) => (
        <CardButton key={icon} onClick={choose} className="flex items-center gap-4">
          <span
            aria-hidden
            className="grid size-14 shrink-0 place-items-center rounded-card bg-accent-soft text-headline"
          >
            {icon}
          </span>
          <span className="min-w-0 flex-1">
            <span className="block text-title">{t(name)}</span>
            <span className="block text-muted text-sm">{t(hint)}</span>
          </span>
          <ChevronRight aria-hidden className="size-5 text-subtle" />
        </CardButton>
      ))}
      {picker.input}
    </>
  );
}
