/*
 * Puts the user's numbers and each kind of creation behind a row of chips on one page. The
 * selected kind is the page's one piece of state, and `tabContent` turns it and a user id into the
 * content. AccountGate gets that content twice: drawn for a visitor with null, and as a function
 * to call with the account's id.
 */
import { Hash } from "lucide-react";
import { useState } from "react";
import { signInPath } from "@/core/auth/signInPath";
import { MyNumbers } from "@/numbers/holdings/MyNumbersPage";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { centreInRow } from "@/ui/actions/centreInRow";
import { Page } from "@/ui/frame/Page";
import { StateMessage } from "@/ui/frame/StateMessage";
import { AccountGate } from "../panelKit/access/AccountGate";
import { useConsoleText } from "../panelKit/useConsoleText";
import { CreationAssetList } from "./CreationAssetList";
import { CREATION_KINDS, type CreationKind } from "./kinds";
import { texts } from "./texts";

export default function MyCreationsPage() {
  const t = useConsoleText();
  // The first tab holds no kind of work, but the user's numbers.
  const [kind, setKind] = useState<CreationKind | null>(null);
  // The kind is tested before the user, so a visitor can open every kind's tab and meets the
  // sign-in message on the numbers tab alone.
  const tabContent = (userId: string | null) => {
    // The key remounts the list when the kind changes. Without it an open creation dialog would
    // stay open and switch to the new kind.
    if (kind) return <CreationAssetList key={kind.key} kind={kind} userId={userId} />;
    if (userId) return <MyNumbers userId={userId} />;
    return (
      <StateMessage
        icon={Hash}
        title={t(texts.signIn)}
        action={<ButtonLink to={signInPath()}>{t(texts.toSignIn)}</ButtonLink>}
      />
    );
  };

  // `tab === kind` compares object identity, which holds because `kind` is set from the entries of
  // CREATION_KINDS themselves. React calls the ref when a chip becomes the selected one.
  return (
    <Page
      title={t(texts.title)}
      backFallback="/home/admin/me"
      toolbar={
        <ChipRow className="md:flex-wrap">
          <Chip icon={Hash} selected={!kind} onClick={() => setKind(null)}>
            {t(texts.numbers)}
          </Chip>
          {CREATION_KINDS.map((tab) => (
            <Chip
              key={tab.key}
              ref={tab === kind ? centreInRow : null}
              icon={tab.icon}
              selected={tab === kind}
              onClick={() => setKind(tab)}
            >
              {t(tab.label)}
            </Chip>
          ))}
        </ChipRow>
      }
    >
      <AccountGate visitor={tabContent(null)}>{tabContent}</AccountGate>
    </Page>
  );
}
