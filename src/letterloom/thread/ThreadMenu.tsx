import { Ban, Ellipsis, MailCheck, Star } from "lucide-react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { Menu, MenuItem } from "@/ui/overlays/Menu";
import { texts } from "./texts";

/** None of these writes: opening the thread has marked it read, and the lists are kept in the settings. */
export function ThreadMenu() {
  const t = useText();
  return (
    <Menu trigger={<IconButton label={t(texts.more)} icon={Ellipsis} />}>
      <MenuItem icon={MailCheck} onSelect={() => toast.success(t(texts.markedRead))}>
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
