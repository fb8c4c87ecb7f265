import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { EmojiTile } from "../frame/EmojiTile";
import { RECOVERY_PATHS } from "./paths";
import { textRule, texts } from "./texts";

const WAYS = [
  { emoji: "📧", title: texts.email, line: texts.emailLine, to: RECOVERY_PATHS.email },
  { emoji: "🤖", title: texts.quiz, line: texts.quizLine, to: RECOVERY_PATHS.quiz },
  { emoji: "💬", title: texts.support, line: texts.supportLine, to: "/home/feedback" },
];

export default function ForgotPasswordPage() {
  const t = useText(textRule);
  return (
    <Page width="narrow" title={t(texts.title)} backFallback="/login" backLabel={t(texts.backToSignIn)}>
      <p className="text-muted">{t(texts.line)}</p>
      <div className="flex flex-col gap-3">
        {WAYS.map(({ emoji, title, line, to }) => (
          <ListGroup key={to}>
            <ListRow
              leading={<EmojiTile>{emoji}</EmojiTile>}
              title={t(title)}
              description={t(line)}
              to={to}
              className="*:py-4"
            />
          </ListGroup>
        ))}
      </div>
    </Page>
  );
}
