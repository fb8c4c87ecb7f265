import { Check } from "lucide-react";
import { Flag } from "@/core/language/Flag";
import { SUPPORTED_LANGUAGES } from "@/core/language/languages";
import { ListRow } from "@/ui/content/ListRow";
import { BottomSheet } from "@/ui/overlays/BottomSheet";

const GROUPS = [
  { heading: "Main", languages: SUPPORTED_LANGUAGES.filter(({ isMain }) => isMain) },
  { heading: "Others", languages: SUPPORTED_LANGUAGES.filter(({ isMain }) => !isMain) },
];

interface ChoiceProps {
  flag: string;
  title: string;
  description: string;
  selected: boolean;
  onClick: () => void;
}

function Choice({ flag, ...row }: ChoiceProps) {
  const mark = row.selected ? <Check aria-hidden className="size-5 text-accent" /> : null;
  return <ListRow {...row} className="rounded-control" leading={<Flag emoji={flag} />} value={mark} />;
}

interface TranslateLanguageSheetProps {
  open: boolean;
  current: string;
  /** The peer's own language. */
  defaultLang: string;
  onPick: (code: string | null) => void;
  onClose: () => void;
}

export function TranslateLanguageSheet({
  open,
  current,
  defaultLang,
  onPick,
  onClose,
}: TranslateLanguageSheetProps) {
  return (
    <BottomSheet
      bleed
      open={open}
      onOpenChange={onClose}
      title="Translate my speech into"
      description="Resets to default when the call ends"
      className="dark max-h-[85dvh]!"
    >
      <Choice
        flag="⭐"
        title="Default (peer's system language)"
        description={defaultLang.toUpperCase() || "—"}
        selected={!current || current === defaultLang}
        onClick={() => onPick(null)}
      />
      {GROUPS.map(({ heading, languages }) => (
        <section key={heading}>
          <h3 className="px-4 pt-4 pb-1 font-semibold text-subtle text-xs">{heading}</h3>
          {languages.map(({ code, flag, nativeName, name }) => (
            <Choice
              key={code}
              flag={flag}
              title={nativeName}
              description={name}
              selected={code === current}
              onClick={() => onPick(code)}
            />
          ))}
        </section>
      ))}
    </BottomSheet>
  );
}
