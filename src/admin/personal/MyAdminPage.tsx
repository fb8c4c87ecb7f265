/*
 * Lays out the personal admin home: entry cards, a grid of tiles, two list rows and two trial rows
 * that open dialogs. The tiles and list rows lead to other pages by path, so the only state kept
 * here is whether each dialog is open. Texts travel as language pairs and are turned into a string
 * by the component that shows them.
 */
import { Award, BookOpen, LayoutGrid, Scale, Sparkles, UserX } from "lucide-react";
import { useState } from "react";
import { MyAIAuthorizationDialog } from "@/assistant/authorization/MyAIAuthorizationDialog";
import { ContractSignDialog } from "@/assistant/contract/ContractSignDialog";
import { texts as nominationTexts } from "@/circles/nominations/texts";
import type { Text } from "@/core/language/text";
import { AdminEntryCards } from "@/profile/adminEntry/AdminEntryCards";
import { Button } from "@/ui/actions/Button";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { texts as blockTexts } from "../blocks/texts";
import { AdminTiles, type Tile } from "../panelKit/display/AdminTile";
import { useConsoleText } from "../panelKit/useConsoleText";
import { texts } from "./texts";

/**
 * Built once at module level, where no hook can run, so titles and subtitles stay untranslated
 * pairs for AdminTiles to receive. The last segments knowledge, apps and legal match the keys of
 * PERSONAL_PANEL_TITLES, so renaming one means checking the other.
 */
const TILES: Tile[] = [
  {
    icon: BookOpen,
    title: texts.knowledge,
    subtitle: texts.knowledgeNote,
    tone: "success",
    to: "/home/admin/me/knowledge",
  },
  {
    icon: LayoutGrid,
    title: texts.apps,
    subtitle: texts.appsNote,
    tone: "warning",
    to: "/home/admin/me/apps",
  },
  { icon: Scale, title: texts.legal, subtitle: texts.legalNote, tone: "danger", to: "/home/admin/me/legal" },
  {
    icon: Sparkles,
    title: texts.creations,
    subtitle: texts.creationsNote,
    tone: "accent",
    to: "/home/admin/me/creations",
    highlight: true,
  },
];

export default function MyAdminPage() {
  const t = useConsoleText();
  // Each dialog has its own flag. The trial row sets it to true, and the dialog gets the setter as
  // onOpenChange, so it can close itself without help from this page.
  const [signing, setSigning] = useState(false);
  const [authorizing, setAuthorizing] = useState(false);
  return (
    <Page title={t(texts.title)}>
      <AdminEntryCards />
      <AdminTiles tiles={TILES} />
      <ListGroup>
        <ListRow icon={UserX} tone="neutral" title={t(blockTexts.title)} to="/home/admin/me/blocks" />
        <ListRow
          icon={Award}
          tone="neutral"
          title={t(nominationTexts.title)}
          to="/home/admin/me/nominations"
        />
      </ListGroup>
      <div className="flex flex-col gap-3">
        <TrialRow label={texts.contractTest} onOpen={() => setSigning(true)} />
        <TrialRow label={texts.authorizationTest} onOpen={() => setAuthorizing(true)} />
      </div>
      <ContractSignDialog open={signing} onOpenChange={setSigning} />
      <MyAIAuthorizationDialog open={authorizing} onOpenChange={setAuthorizing} />
    </Page>
  );
}

/**
 * Takes the label as a language pair and translates it itself, so callers must not pass a string
 * already run through t. The button wording is the same for each row; only the label and what
 * opens differ.
 */
function TrialRow({ label, onOpen }: { label: Text; onOpen(): void }) {
  const t = useConsoleText();
  return (
    <div className="flex items-center justify-between gap-3 rounded-card border border-line-strong border-dashed px-4 py-3">
      <span className="text-muted text-sm">{t(label)}</span>
      <Button variant="secondary" size="sm" onClick={onOpen}>
        {t(texts.test)}
      </Button>
    </div>
  );
}
