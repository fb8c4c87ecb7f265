import { Badge } from "@/ui/content/Badge";
import { useConsoleText } from "../panelKit/useConsoleText";
import { texts } from "./texts";

const VERDICTS = [
  { statuses: ["", "unverified"], variant: "outline", label: texts.notSubmitted },
  { statuses: ["approved", "verified"], variant: "success", label: texts.approved },
  { statuses: ["pending", "manual_review", "id_verified"], variant: "secondary", label: texts.pending },
] as const;

const REJECTED = { variant: "danger", label: texts.rejected } as const;

/** For a person's identity check and an institution's alike. An empty status means that there is none. */
export function KycStatusBadge({ status }: { status: string }) {
  const t = useConsoleText();
  const { variant, label } =
    VERDICTS.find(({ statuses }) => statuses.some((known) => known === status)) ?? REJECTED;
  return <Badge variant={variant}>{t(label)}</Badge>;
}
