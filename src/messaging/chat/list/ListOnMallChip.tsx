import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { Chip } from "@/ui/Chip";
import { texts } from "./texts";

/** Stands under a picture that an image task made. The mall's listing dialog belongs here. */
export function ListOnMallChip() {
  const t = useText("zhOnly");
  return <Chip onClick={() => toast.info(t(texts.listingComingSoon))}>🛍 {t(texts.listOnMall)}</Chip>;
}
