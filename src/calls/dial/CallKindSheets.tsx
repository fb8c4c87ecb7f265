import { useText } from "@/core/language/useText";
import { useUiTranslations } from "@/core/language/useUiTranslations";
import { Button } from "@/ui/actions/Button";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import type { CallVariant } from "../signalling/callRow";
import { SignTile } from "./SignTile";
import { texts } from "./texts";

interface SheetProps {
  open: boolean;
  onClose: () => void;
  onPick: (variant: CallVariant) => void;
}

interface Kind {
  variant: CallVariant;
  sign: string;
  title: string;
  description: string;
}

function KindList({ kinds, onPick }: { kinds: Kind[]; onPick: SheetProps["onPick"] }) {
  return (
    <ListGroup>
      {kinds.map(({ variant, sign, ...row }) => (
        <ListRow
          key={variant}
          {...row}
          chevron
          leading={<SignTile sign={sign} />}
          onClick={() => onPick(variant)}
        />
      ))}
    </ListGroup>
  );
}

export function CallModeSheet({ open, onClose, onPick }: SheetProps) {
  const { t } = useUiTranslations();
  const kinds: Kind[] = [
    {
      variant: "tongsheng",
      sign: "🔊",
      title: t("call_mode.interpreter", "Interpreter"),
      description: t("call_mode.interpreter_sub", "Translation call with standard voice"),
    },
    {
      variant: "fenshen",
      sign: "👤",
      title: t("call_mode.avatar", "Avatar"),
      description: t("call_mode.avatar_sub", "Clone translation call"),
    },
  ];
  return (
    <BottomSheet
      open={open}
      onOpenChange={onClose}
      title={t("call_mode.title", "Choose Call Mode")}
      footer={
        <Button variant="secondary" onClick={onClose}>
          {t("call_mode.cancel", "Cancel")}
        </Button>
      }
    >
      <KindList kinds={kinds} onPick={onPick} />
    </BottomSheet>
  );
}

export function VideoTypeSheet({ open, onClose, onPick }: SheetProps) {
  const t = useText();
  const kinds: Kind[] = [
    { variant: "normal", sign: "📹", title: t(texts.plainVideo), description: t(texts.plainVideoHint) },
    {
      variant: "tongsheng",
      sign: "🌐",
      title: t(texts.translatedVideo),
      description: t(texts.translatedVideoHint),
    },
    { variant: "fenshen", sign: "👥", title: t(texts.cloneVideo), description: t(texts.cloneVideoHint) },
  ];
  return (
    <BottomSheet open={open} onOpenChange={onClose} title={t(texts.chooseVideo)}>
      <KindList kinds={kinds} onPick={onPick} />
    </BottomSheet>
  );
}
