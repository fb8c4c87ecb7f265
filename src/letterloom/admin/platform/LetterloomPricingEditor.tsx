/*
 * Lists the settings of the mail assistant by group, each with its own editor, and warns when some
 * are absent. The groups decide what appears and in which order; the query only supplies the rows.
 * A row whose key is in no group is therefore not shown, while a grouped key without a row still
 * gets an entry.
 */
import { useQuery } from "@tanstack/react-query";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Card, CardDescription, CardTitle } from "@/ui/content/Card";
import { ListGroup } from "@/ui/content/ListRow";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { letterloomConfigQuery } from "./api";
import { ConfigEntry } from "./ConfigEntry";
import { LETTERLOOM_CONFIG_GROUPS } from "./configGroups";
import { textRule, texts } from "./texts";

/**
 * The groups hold 21 keys: 6 for personal plans, 5 for each of the two enterprise plans, 3 for
 * archive and drafts, and 2 for AI and sync.
 */
const ALL_KEYS = LETTERLOOM_CONFIG_GROUPS.flatMap(({ keys }) => keys);

export function LetterloomPricingEditor() {
  const t = useText(textRule);
  const config = useQuery({
    ...letterloomConfigQuery,
    // The cache keeps the plain array; only this component sees the map, which finds a row by its
    // key.
    select: (rows) => new Map(rows.map((row) => [row.key, row])),
  });
  // With 19 of the 21 keys present this is 2. Before the data arrives every key counts as missing,
  // so the number is meaningful only inside `QueryView`, where the rows exist.
  const missing = ALL_KEYS.filter((key) => !config.data?.has(key)).length;

  return (
    <QueryView query={config}>
      {(rows) => (
        <>
          <Alert variant="warning">{t(texts.notice)}</Alert>
          {missing > 0 && <Alert variant="destructive">{t(texts.keysMissing(missing))}</Alert>}
          {LETTERLOOM_CONFIG_GROUPS.map(({ id, icon: Icon, title, keys }) => (
            <Section
              key={id}
              title={
                <span className="flex items-center gap-2">
                  <Icon aria-hidden className="size-4 text-accent" />
                  {t(title)}
                </span>
              }
            >
              <ListGroup>
                {keys.map((key) => (
                  <ConfigEntry key={key} configKey={key} row={rows.get(key)} />
                ))}
              </ListGroup>
            </Section>
          ))}
          <Card className="border-dashed">
            <CardTitle>{t(texts.note)}</CardTitle>
            <CardDescription>{t(texts.noteText)}</CardDescription>
          </Card>
        </>
      )}
    </QueryView>
  );
}
