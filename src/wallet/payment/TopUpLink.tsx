import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { textRule, topUp } from "./texts";

/** The way to more Quon, beside a balance that may be too low. */
export function TopUpLink() {
  const t = useText(textRule);
  return (
    <ButtonLink variant="link" size="sm" to={topUp.path}>
      {t(topUp.label)}
    </ButtonLink>
  );
}
