import { useQuery } from "@tanstack/react-query";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import { Avatar } from "@/ui/content/Avatar";
import type { Read } from "@/ui/frame/QueryView";
import { chatContactsQuery, type OutsideContact } from "./api";
import { ContactPicker, type Picking } from "./ContactPicker";
import { textRule, texts } from "./texts";

const PLATFORM_MARKS: Partial<Record<string, string>> = {
  telegram: "✈️",
  discord: "🎮",
  whatsapp: "💬",
  messenger: "📨",
  line: "🟢",
};

/** Picks Zumi numbers. */
export function ChatContacts(picking: Picking) {
  const t = useText(textRule);
  return (
    <ContactPicker
      {...picking}
      query={useQuery(chatContactsQuery)}
      searchLabel={t(texts.searchContacts)}
      emptyTitle={t(texts.noContacts)}
      describe={({ zumi_number, display_name, avatar_url }) => {
        const number = zumi_number ?? "";
        const picture = <UserAvatar src={avatar_url} name={display_name || "?"} />;
        return { key: number, picture, name: display_name || number, detail: number };
      }}
    />
  );
}

export const outsideKey = ({ platform, external_id }: OutsideContact) => `${platform}:${external_id}`;

export function OutsideContacts(props: Picking & { query: Read<OutsideContact[]> }) {
  const t = useText(textRule);
  return (
    <>
      <p className="text-muted text-sm">{t(texts.outsideHint)}</p>
      <ContactPicker
        {...props}
        searchLabel={t(texts.searchOutside)}
        emptyTitle={t(texts.noOutside)}
        describe={(contact) => {
          const { platform, external_id, external_username, display_name } = contact;
          return {
            key: outsideKey(contact),
            picture: <Avatar name={platform} fallback={PLATFORM_MARKS[platform] ?? "🌐"} />,
            name: display_name || external_username || external_id,
            detail: external_username ? `${platform} · @${external_username}` : platform,
          };
        }}
      />
    </>
  );
}
