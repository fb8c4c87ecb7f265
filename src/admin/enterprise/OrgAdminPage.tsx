/*
 * Shows an enterprise's admin home: tiles that lead to its panels, and a row of chips that
 * switches between the arena and the business modules. EnterpriseGate comes first and hands over
 * the enterprise id, on which the name and module queries depend. The selected chip and the open
 * dialog are state of EnterpriseHome, while each module's own state comes from the query. Someone
 * without an enterprise sees their organisations instead, or a refusal if they have none.
 */
import { useQuery } from "@tanstack/react-query";
import {
  BookOpen,
  Handshake,
  LayoutGrid,
  Megaphone,
  PieChart,
  Plus,
  Scale,
  ShieldX,
  Trophy,
} from "lucide-react";
import { type ReactNode, useState } from "react";
import { ArenaAdminAhead } from "@/arena/admin/ArenaAdminPage";
import { useMyOrganizations } from "@/core/identity/useMyOrganizations";
import { MyOrganizations } from "@/profile/identity/MyOrganizations";
import { Button } from "@/ui/actions/Button";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Badge } from "@/ui/content/Badge";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { StateMessage } from "@/ui/frame/StateMessage";
import { useGoBack } from "@/ui/frame/useGoBack";
import { PROFILE_PATH } from "../organization/paths";
import { AdminTiles, type Tile } from "../panelKit/display/AdminTile";
import { useConsoleText } from "../panelKit/useConsoleText";
import { AddBusinessModuleDialog } from "./AddBusinessModuleDialog";
import { enterpriseNameQuery, modulesQuery } from "./api";
import { EnterpriseGate } from "./EnterpriseGate";
import { ArenaArea, ModuleArea } from "./ModuleArea";
import type { BusinessModule } from "./modules";
import { texts, ENTERPRISE_PANEL_TITLES as titles } from "./texts";

/**
 * The panel name goes into the path and is left out of the tile itself: "legal" becomes
 * `/home/admin/org/p/legal`. `as const` keeps the tones as literals, which would otherwise widen
 * to string.
 */
const TILES = (
  [
    { panel: "knowledge", icon: BookOpen, tone: "success", title: texts.knowledge },
    { panel: "business", icon: PieChart, tone: "accent", title: titles.business },
    { panel: "partners", icon: Handshake, tone: "info", title: texts.partners },
    { panel: "apps", icon: LayoutGrid, tone: "warning", title: titles.apps },
    { panel: "announcements", icon: Megaphone, tone: "accent", title: titles.announcements },
    { panel: "legal", icon: Scale, tone: "danger", title: texts.legal },
  ] as const
).map(
  ({ panel, ...tile }): Tile => ({
    ...tile,
    subtitle: texts.viewAndManage,
    to: `/home/admin/org/p/${panel}`,
  }),
);

export default function OrgAdminPage() {
  const t = useConsoleText();
  // The gate puts this around its waiting, error, refusal and step-up states. EnterpriseHome
  // brings its own Page, because its title and toolbar need the enterprise's data, and so it must
  // stay outside this frame.
  const frame = (state: ReactNode) => (
    <Page title={t(texts.title)} alwaysBackTo={PROFILE_PATH}>
      {state}
    </Page>
  );
  // `hasEdits` keeps the home mounted when the admin session ends, so that work begun in the arena
  // survives the renewal. `ahead` is mounted with the loading state, which lets the arena's reads
  // start before the gate has decided.
  return (
    <EnterpriseGate hasEdits ahead={<ArenaAdminAhead />} denied={<NoEnterprise />} frame={frame}>
      {(enterpriseId) => <EnterpriseHome enterpriseId={enterpriseId} />}
    </EnterpriseGate>
  );
}

/** Someone who belongs to an organisation is led there. */
function NoEnterprise() {
  const t = useConsoleText();
  const goBack = useGoBack();
  const { owner_orgs, member_orgs, loading, failed, refresh } = useMyOrganizations();
  // Known organisations win over the loading and failure states, so a refresh or a failed read
  // doesn't take away a list that is already there. The refusal comes last, once the read has
  // ended without finding any.
  if (owner_orgs.length + member_orgs.length > 0) return <MyOrganizations />;
  if (loading) return <LoadingState />;
  if (failed) return <ErrorState onRetry={refresh} />;
  return (
    <StateMessage
      icon={ShieldX}
      tone="danger"
      title={t(texts.denied)}
      description={t(texts.adminsOnly)}
      action={
        <Button variant="secondary" onClick={goBack}>
          {t(texts.back)}
        </Button>
      }
    />
  );
}

function EnterpriseHome({ enterpriseId }: { enterpriseId: string }) {
  const t = useConsoleText();
  // The page doesn't wait for the name: the general title stands in while it loads, if it fails or
  // if it is empty.
  const { data: name } = useQuery(enterpriseNameQuery(enterpriseId));
  const query = useQuery(modulesQuery(enterpriseId));
  // "arena" is a fixed chip beside the queried modules. Its area is drawn outside the QueryView,
  // so it appears without waiting for the modules and stays when their query fails.
  const [selected, setSelected] = useState("arena");
  const [adding, setAdding] = useState(false);
  // Serves both the "add" chip and a notice's request button. It carries no module key, so the
  // dialog opens without a choice even when it was called from a module's notice.
  const add = () => setAdding(true);
  // Looked up on every render instead of being kept in state, so a module that turns from "off" to
  // "pending" after a reload changes its notice at once. It is undefined until the modules have
  // loaded.
  const module = query.data?.find(({ key }) => key === selected);

  return (
    <Page
      title={name || t(texts.title)}
      alwaysBackTo={PROFILE_PATH}
      toolbar={
        query.data && (
          <ModuleChips modules={query.data} selected={selected} onSelect={setSelected} onAdd={add} />
        )
      }
    >
      <AdminTiles tiles={TILES} />
      {selected === "arena" && <ArenaArea />}
      <QueryView query={query}>
        {(modules) => (
          <>
            {module && <ModuleArea module={module} onRequest={add} />}
            {adding && (
              <AddBusinessModuleDialog
                enterpriseId={enterpriseId}
                options={modules.filter(({ state }) => state === "off")}
                onClose={() => setAdding(false)}
              />
            )}
          </>
        )}
      </QueryView>
    </Page>
  );
}

interface ModuleChipsProps {
  modules: BusinessModule[];
  /**
   * Either "arena" or the key of a module; the parent holds it, and the chips report presses
   * through `onSelect`.
   */
  selected: string;
  onSelect(key: string): void;
  onAdd(): void;
}

/**
 * Modules that aren't enabled look faded until their chip is pressed, but they can still be
 * selected, since their notice is where a request starts. The last chip opens the dialog and
 * leaves the selection alone.
 */
function ModuleChips({ modules, selected, onSelect, onAdd }: ModuleChipsProps) {
  const t = useConsoleText();
  return (
    <ChipRow className="md:flex-wrap">
      <Chip icon={Trophy} selected={selected === "arena"} onClick={() => onSelect("arena")}>
        {t(texts.arena)}
      </Chip>
      {modules.map(({ key, icon, tab, state }) => (
        <Chip
          key={key}
          icon={icon}
          selected={selected === key}
          className={
            state === "enabled" ? undefined : "not-aria-pressed:bg-transparent not-aria-pressed:text-subtle"
          }
          onClick={() => onSelect(key)}
        >
          {t(tab)}
          {state === "pending" && <Badge variant="warning">{t(texts.pendingMark)}</Badge>}
        </Chip>
      ))}
      <Chip icon={Plus} className="border-line-strong border-dashed" onClick={onAdd}>
        {t(texts.add)}
      </Chip>
    </ChipRow>
  );
}
