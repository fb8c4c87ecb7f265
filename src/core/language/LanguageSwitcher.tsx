import { clsx } from "clsx";
import { ChevronDown } from "lucide-react";
import { lazy, useState } from "react";
import { Button } from "@/ui/actions/Button";
import { Spinner } from "@/ui/frame/Spinner";
import { OnDemand } from "../shell/OnDemand";
import { Flag } from "./Flag";
import { useLanguage } from "./LanguageProvider";
import { languageOf } from "./languages";

// The switcher is on the sign-in page, whose size budget has no room for the menu library.
const LanguageMenu = lazy(() => import("./LanguageMenu"));

/**
 * Floats at the top right of the screen unless `inline`. Its own words are never translated: whoever
 * lands in a language they cannot read must still find the way out.
 */
export function LanguageSwitcher({ inline = false }: { inline?: boolean }) {
  const { lang, isTranslating } = useLanguage();
  const [pressed, setPressed] = useState(false);
  const current = languageOf(lang);

  const button = (
    <Button
      variant="outline"
      size="sm"
      aria-haspopup="menu"
      onClick={() => setPressed(true)}
      aria-label={`Language / 语言: ${current.nativeName}`}
      className="glass rounded-full px-2.5"
    >
      {isTranslating ? <Spinner size="sm" className="w-6 justify-center" /> : <Flag emoji={current.flag} />}
      <span className="hidden whitespace-nowrap font-medium sm:inline">{current.nativeName}</span>
      <ChevronDown aria-hidden className="text-muted" />
    </Button>
  );

  return (
    <div className={clsx(!inline && "fixed top-0 right-3 z-nav pt-safe-3")}>
      {pressed ? (
        <OnDemand fallback={button} onFail={() => setPressed(false)}>
          <LanguageMenu trigger={button} />
        </OnDemand>
      ) : (
        button
      )}
    </div>
  );
}
