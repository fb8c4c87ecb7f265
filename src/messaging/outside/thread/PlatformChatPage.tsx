/*
 * Opens the thread that the address names by platform number and contact id. The thread is built
 * with the user id that SignedIn hands over, and a number without a messenger gets a notice in its
 * place.
 */
import { Construction } from "lucide-react";
import { useParams } from "react-router";
import { useText } from "@/core/language/useText";
import { useHideBottomNav } from "@/core/shell/bottomNav";
import { Page } from "@/ui/frame/Page";
import { StateMessage } from "@/ui/frame/StateMessage";
import { SignedIn } from "../../SignedIn";
import { platformOfNumber } from "../platforms";
import { texts } from "../texts";
import { PlatformThread } from "./PlatformThread";

export default function PlatformChatPage() {
  const t = useText();
  const { platform: number, contact_id: contact = "" } = useParams();
  // “2” gives Telegram, while “1” belongs to e-mail and gives undefined, which leads to the
  // notice.
  const platform = platformOfNumber(number);
  useHideBottomNav();

  return (
    <SignedIn>
      {(userId) =>
        platform ? (
          // The key keeps what was typed for one contact from being sent to the next.
          <PlatformThread
            key={`${number}:${contact}`}
            userId={userId}
            platform={platform}
            contact={contact}
          />
        ) : (
          <Page backFallback="/home/messages">
            <StateMessage icon={Construction} title={t(texts.notBuilt)} />
          </Page>
        )
      }
    </SignedIn>
  );
}
