import { Ban, Ellipsis, MailCheck, Star } from "lucide-react";
import { toast } from "sonner";
import type { Row } from "@/core/backend/client";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { Menu, MenuItem } from "@/ui/overlays/Menu";
import { reportFailure } from "../reportFailure";
import { listContact } from "../settings/api";
import { texts as listTexts } from "../settings/contacts/texts";
import { findSender, markThreadRead } from "./api";
import { texts } from "./texts";

export function ThreadMenu({ thread: { id, user_id } }: { thread: Row<"email_threads"> }) {
  const t = useText();
  // Opening the thread has done so, but not for the mail that has come since.
  const markRead = () => markThreadRead(id).then(() => toast.success(t(texts.markedRead)), reportFailure);

  async function listSender(list: "whitelist_contacts" | "blacklist_contacts") {
    try {
      const address = await findSender(id);
      await listContact(user_id, list, address);
      toast.success(t(listTexts[list].added), { description: address });
    } catch (error) {
      reportFailure(error);
    }
  }

  return (
    <Menu trigger={<IconButton label={t(texts.more)} icon={Ellipsis} />}>
      <MenuItem icon={MailCheck} onSelect={markRead}>
        {t(texts.markRead)}
      </MenuItem>
      <MenuItem icon={Star} onSelect={() => listSender("whitelist_contacts")}>
        {t(texts.whitelist_contacts)}
      </MenuItem>
      <MenuItem icon={Ban} danger onSelect={() => listSender("blacklist_contacts")}>
        {t(texts.blacklist_contacts)}
      </MenuItem>
    </Menu>
  );
}
