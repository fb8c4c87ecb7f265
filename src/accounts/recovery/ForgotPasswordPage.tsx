import { useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { useNavigate } from "@/ui/frame/useNavigate";
import { EmojiTile } from "../frame/EmojiTile";
import { BindAccountDialog } from "../phoneSignIn/BindAccountDialog";
import { texts as phoneTexts } from "../phoneSignIn/texts";
import { RECOVERY_PATHS } from "./paths";
import { textRule, texts } from "./texts";

const WAYS = [
  { emoji: "📧", title: texts.email, line: texts.emailLine, to: RECOVERY_PATHS.email },
  { emoji: "🤖", title: texts.quiz, line: texts.quizLine, to: RECOVERY_PATHS.quiz },
  { emoji: "💬", title: texts.support, line: texts.supportLine, to: "/home/feedback" },
];

export default function ForgotPasswordPage() {
  const t = useText(textRule);
  const { accountId } = useAuthReady();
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
        {accountId === null && <TextMessageWay />}
      </div>
    </Page>
  );
}

/** An account that was opened by text has neither an address nor, mostly, a password. */
function TextMessageWay() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const [open, setOpen] = useState(false);
  return (
    <ListGroup>
      <ListRow
        leading={<EmojiTile>📱</EmojiTile>}
        title={t(phoneTexts.signInByText)}
        description={t(phoneTexts.whoSignsIn)}
        onClick={() => setOpen(true)}
        className="*:py-4"
      />
      <BindAccountDialog known="" open={open} onOpenChange={setOpen} onBound={() => navigate("/home")} />
    </ListGroup>
  );
}
