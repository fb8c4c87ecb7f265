/*
 * Invites a user without a connected mailbox to bind Gmail. It lists three features and offers one
 * button, which starts the binding through useGmailBinding; the state of that mutation drives both
 * the button's spinner and its label.
 */
import { EmojiTile } from "@/accounts/frame/EmojiTile";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { useGmailBinding } from "../mailbox/useGmailBinding";
import { mailTexts } from "../texts";
import { texts } from "./texts";

/**
 * Built once when the module loads, so it keeps language pairs and leaves translation to the
 * render. The emoji doubles as the React key and must differ between entries.
 */
const FEATURES = [
  { emoji: "🎯", title: texts.classification, note: texts.classificationNote },
  { emoji: "🤖", title: texts.drafts, note: texts.draftsNote },
  { emoji: "🛡️", title: texts.moat, note: texts.moatNote },
];

export function ConnectIntro() {
  const t = useText();
  // The hook receives its failure messages already translated, since they are chosen here in the
  // current language.
  const binding = useGmailBinding({ failed: t(texts.connectionFailed), noAddress: t(texts.cannotStart) });
  return (
    <div className="flex flex-col gap-4">
      <Card variant="accent" className="text-center">
        <p aria-hidden className="text-display">
          📧
        </p>
        <h2 className="text-title">{t(texts.introTitle)}</h2>
        <p className="mt-1 text-muted text-sm">{t(texts.intro)}</p>
      </Card>
      <ListGroup>
        {FEATURES.map(({ emoji, title, note }) => (
          <ListRow
            key={emoji}
            leading={<EmojiTile>{emoji}</EmojiTile>}
            title={t(title)}
            description={t(note)}
          />
        ))}
      </ListGroup>
      <Button variant="brand" size="lg" block loading={binding.isPending} onClick={() => binding.mutate()}>
        {t(binding.isPending ? texts.redirecting : texts.connect)}
      </Button>
      <p className="text-center text-subtle text-xs">{t(mailTexts.otherProviders)}</p>
    </div>
  );
}
