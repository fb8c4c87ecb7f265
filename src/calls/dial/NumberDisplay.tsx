import { clsx } from "clsx";
import { Delete } from "lucide-react";
import { ZUMI_NUMBER_LENGTH } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { formatDialedNumber } from "./dialedNumber";
import { padTexts } from "./padTexts";
import { texts } from "./texts";

export function NumberDisplay({
  entered,
  onChange,
}: {
  entered: string;
  onChange: (entered: string) => void;
}) {
  const t = useText();
  const starred = entered.includes("*");
  return (
    <div className="grid h-15 grid-cols-[2.75rem_minmax(0,1fr)_2.75rem] items-center">
      <output className="col-start-2 text-center tabular-nums">
        {entered ? (
          <>
            <span
              className={clsx(
                "block truncate font-semibold",
                entered.length > 10 ? "text-2xl" : "text-[1.75rem]/8",
              )}
            >
              <span className="mr-1 font-normal text-subtle text-xs">Zumi:</span>
              {formatDialedNumber(entered)}
              {starred && <span className="text-accent">*</span>}
            </span>
            <span className={clsx("block text-xs", starred ? "text-accent" : "text-subtle")}>
              {starred ? `→ ${t(texts.ownAI)}` : `${entered.length}/${ZUMI_NUMBER_LENGTH}`}
            </span>
          </>
        ) : (
          <span className="text-lg text-subtle">{t(texts.placeholder)}</span>
        )}
      </output>
      {entered && (
        <IconButton
          label={t(padTexts.backspace)}
          icon={Delete}
          onClick={() => onChange(entered.slice(0, -1))}
          onContextMenu={(event) => {
            event.preventDefault();
            onChange("");
          }}
        />
      )}
    </div>
  );
}
