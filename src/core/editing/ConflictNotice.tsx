import type { ReactNode } from "react";
import { Button } from "@/ui/actions/Button";
import { Alert, AlertTitle } from "@/ui/content/Alert";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { useText } from "../language/useText";
import { textRule, texts } from "./texts";
import type { Draft } from "./useDraft";

interface ConflictNoticeProps<Form> {
  draft: Pick<Draft<never, Form>, "conflicts" | "keepMine" | "takeTheirs">;
  /** What the form calls its fields. */
  labels?: { [Field in keyof Form]?: string };
  /** Present values in words, where they do not read well as they are. */
  values?: { [Field in keyof Form]?: ReactNode };
}

/** What someone else has made of the fields that the user is editing, and the choice between the two. */
export function ConflictNotice<Form extends object>({ draft, labels, values }: ConflictNoticeProps<Form>) {
  const t = useText(textRule);
  const { conflicts, keepMine, takeTheirs } = draft;

  function inWords(value: unknown) {
    if (typeof value === "boolean") return t(value ? texts.on : texts.off);
    if (Array.isArray(value)) return value.join(", ");
    return typeof value === "object" && value ? JSON.stringify(value) : String(value ?? "");
  }

  const details = [];
  for (const field in conflicts) {
    details.push(
      <Detail key={field} label={labels?.[field] ?? field}>
        <span className="line-clamp-4">{(values?.[field] ?? inWords(conflicts[field])) || "—"}</span>
      </Detail>,
    );
  }
  if (details.length === 0) return null;
  return (
    <Alert variant="warning">
      <AlertTitle>{t(texts.changed)}</AlertTitle>
      <p>{t(texts.kept)}</p>
      <DetailList className="my-3 gap-1.5 text-fg">{details}</DetailList>
      <div className="flex flex-wrap gap-2">
        <Button size="sm" variant="secondary" onClick={takeTheirs}>
          {t(texts.takeTheirs)}
        </Button>
        <Button size="sm" variant="secondary" onClick={keepMine}>
          {t(texts.keepMine)}
        </Button>
      </div>
    </Alert>
  );
}
