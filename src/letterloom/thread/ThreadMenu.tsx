import { Ban, Ellipsis, MailCheck, Star } from "lucide-react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { Menu, MenuItem } from "@/ui/overlays/Menu";
import { reportFailure } from "../reportFailure";
import { markThreadRead } from "./api";
import { texts } from "./texts";

/** The lists are kept in the settings. */
export function ThreadMenu({ threadId }: { threadId: string }) {
  const t = useText();
  // Opening the thread has done so, but not for the mail that has come since.
  const markRead = () =>
    markThreadRead(threadId).then(() => toast.success(t(texts.markedRead)), reportFailure);
  return (
    <Menu trigger={<IconButton label={t(texts.more)} icon={Ellipsis} />}>
      <MenuItem icon={MailCheck} onSelect={markRead}>
        {t(texts.markRead)}
      </MenuItem>
      <MenuItem icon={Star} onSelect={() => toast(t(texts.whitelistSoon))}>
        {t(texts.whitelist)}
      </MenuItem>
      <MenuItem icon={Ban} danger onSelect={() => toast(t(texts.blacklistSoon))}>
        {t(texts.blacklist)}
      </MenuItem>
    </Menu>
  );
}
