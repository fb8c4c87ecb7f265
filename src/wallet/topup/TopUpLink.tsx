import { textRule, topUp } from "@/core/deeds/texts";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";

/** The way to more Quon, beside a balance that may be too low. */
export function TopUpLink() {
  const t = useText(textRule);
  return (
    <ButtonLink variant="link" size="sm" to={topUp.path}>
      {t(topUp.label)}
    </ButtonLink>
  );
}
