import { Tag } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Section } from "@/ui/frame/Section";
import { StateMessage } from "@/ui/frame/StateMessage";
import { NumberText } from "../listings/NumberParts";
import { MY_NUMBERS_PATH } from "../listings/paths";
import { UnlistButton } from "../selling/UnlistButton";
import type { Market } from "./api";
import { texts } from "./texts";

export function SellTab({ market }: { market: Market }) {
  const t = useText();
  const { user, profile } = useAuth();
  const mine = market.listings.filter((row) => row.holder_user_id === user?.id);

  return (
    <>
      {mine.length > 0 && (
        <Section title={t(texts.myListings(mine.length))}>
          <ListGroup>
            {mine.map((row) => (
              <ListRow
                key={row.id}
                title={<NumberText number={row.zumi_number} />}
                description={formatUsd(row.price ?? 0, "cents")}
                trailing={<UnlistButton row={row} />}
              />
            ))}
          </ListGroup>
        </Section>
      )}
      <StateMessage
        icon={Tag}
        title={t(texts.sellPrompt)}
        description={profile?.zumi_number && t(texts.myNumber(formatZumiNumber(profile.zumi_number)))}
        action={<ButtonLink to={MY_NUMBERS_PATH}>{t(texts.listNumber)}</ButtonLink>}
      />
    </>
  );
}
