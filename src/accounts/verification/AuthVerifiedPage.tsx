import { Check } from "lucide-react";
import { useState } from "react";
import { clearPostRegisterFlow } from "@/core/auth/postRegisterFlow";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Spinner } from "@/ui/frame/Spinner";
import { useNavigate } from "@/ui/frame/useNavigate";
import { AccountFrame } from "../frame/AccountFrame";
import { StatusPanel } from "../frame/StatusPanel";
import { markJustVerified } from "./justVerified";
import { type SessionTokens, tokensForApp } from "./linkTokens";
import { RepeatPasswordStep } from "./RepeatPasswordStep";
import { texts } from "./texts";
import { useActivation } from "./useActivation";

const VERIFY_HANDOFF_READY_MS = 1500;

type State = "working" | "password" | "ready";

/**
 * Phones and tablets have a touch screen, also those whose browser calls itself a computer's. Elsewhere there is no app to
 * answer, and Safari would show an error in the place of this page.
 */
const mayHaveApp = () => navigator.maxTouchPoints > 0;

function handOffToApp({ access_token, refresh_token }: SessionTokens) {
  const query = `access_token=${encodeURIComponent(access_token)}&refresh_token=${encodeURIComponent(refresh_token)}`;
  try {
    location.href = `zephachat://auth/callback?${query}`;
  } catch {
    // Some browsers throw when no app answers to the scheme; the user then goes on here.
  }
}

/** Where the link of a sign-up mail leads. */
export default function AuthVerifiedPage() {
  const t = useText();
  const navigate = useNavigate();
  const [state, setState] = useState<State>("working");

  async function handOff() {
    if (!mayHaveApp()) return setState("ready");
    setState("working");
    const tokens = await tokensForApp();
    if (tokens) handOffToApp(tokens);
    setTimeout(() => setState("ready"), VERIFY_HANDOFF_READY_MS);
  }

  useActivation(0, ({ hasPassword, byLink }) => {
    if (!hasPassword) setState("password");
    else if (byLink) void handOff();
    else setState("ready");
  });

  function continueHere() {
    clearPostRegisterFlow();
    markJustVerified();
    navigate("/home?just_verified=1", { replace: true });
  }

  return (
    <AccountFrame>
      {state === "password" && <RepeatPasswordStep onSaved={handOff} />}
      {state === "working" && (
        <StatusPanel emblem={<Spinner size="lg" />} title={t(texts.working.title)}>
          <p>{t(texts.working.line)}</p>
        </StatusPanel>
      )}
      {state === "ready" && (
        <StatusPanel
          tone="success"
          emblem={<Check aria-hidden strokeWidth={2.5} className="size-10 animate-pop-in" />}
          title={t(texts.ready.title)}
          actions={
            <Button size="lg" onClick={continueHere}>
              {t(texts.ready.continue)}
            </Button>
          }
        >
          <p>{t(texts.ready.app)}</p>
          <p>{t(texts.ready.tab)}</p>
        </StatusPanel>
      )}
    </AccountFrame>
  );
}
