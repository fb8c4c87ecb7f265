/*
 * Puts the desktop shell together: the header on top, and below it the rail, the submenu, the main
 * column and the help panel side by side. A pick in the rail or submenu updates the selection and
 * then either runs a tool or navigates. Whether the scanner, chooser and dial pad are open is kept
 * by `useColumnTools`, and all three are drawn inside the main column. Calls from the dial pad and
 * calls requested through `useColumnTools` share one `startCall`.
 */
import { lazy, useRef, useState } from "react";
import { useLocation } from "react-router";
import { toast } from "sonner";
import { MyAIFullscreenOverlay } from "@/assistant/overlay/MyAIFullscreenOverlay";
import { useStartCall } from "@/calls/useStartCall";
import { signInPath } from "@/core/auth/signInPath";
import { failureCode } from "@/core/backend/failureCode";
import { openMyAIChat } from "@/core/chat/myAIChat";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { Button } from "@/ui/actions/Button";
import { useNavigate } from "@/ui/frame/useNavigate";
import { QrScannerSheet } from "../scanner/QrScannerSheet";
import { ColumnBar } from "./ColumnBar";
import { DesktopHeader } from "./DesktopHeader";
import { ContextPanel } from "./help/ContextPanel";
import { MainColumn } from "./MainColumn";
import { breadcrumb } from "./navigation/breadcrumb";
import { NavRail } from "./navigation/NavRail";
import type { NavAction, NavEntry, NavSection } from "./navigation/navTree";
import { SubMenu } from "./navigation/SubMenu";
import { useSelection } from "./navigation/useSelection";
import { textRule, texts } from "./texts";
import { useColumnTools } from "./useColumnTools";

/**
 * Fetched when first drawn, so the shell does not wait for them. Each sits in an `OnDemand` whose
 * `onFail` sets its open flag back to false.
 */
const DesktopDialPad = lazy(() => import("@/calls/dial/DesktopDialPad"));
const NewConversationChooser = lazy(() => import("./NewConversationChooser"));

export default function DesktopLayout() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const [selection, select] = useSelection();
  const crumbs = breadcrumb(selection, useLocation().pathname);
  // Target of the skip button. The element has `tabIndex` -1, so that a script can focus it while
  // the Tab key passes it by.
  const main = useRef<HTMLElement>(null);
  const [menuExpanded, setMenuExpanded] = useState(true);
  const [panelShown, setPanelShown] = useState(true);
  // `callScreen` is drawn at the root, outside the routed page, so a change of page in the main
  // column does not unmount it.
  const { startCall, callScreen } = useStartCall(textRule, { outlivesPages: true });
  const { isOpen, setOpen } = useColumnTools(async (request, cameFromLink) => {
    // A link can ask for a call that the user never chose, so they must agree first. If they
    // decline, or the dialog's code cannot be fetched, `startCall` is not reached.
    if (cameFromLink) {
      const { confirmLinkedCall } = await import("@/calls/dial/confirmLinkedCall");
      if (!(await confirmLinkedCall(request, t))) return;
    }
    await startCall(request.number, request.mode, request.variant);
  });

  // Catches its own failures, since the callers in `actions` drop the promise. A missing sign-in
  // leads to the sign-in page, and anything else is logged and shown as a toast.
  async function openMyAI() {
    try {
      await openMyAIChat(navigate);
    } catch (error) {
      if (failureCode(error) === "AUTH_REQUIRED") return navigate(signInPath());
      console.error("[app/shell] opening the My AI chat failed:", error);
      toast.error(t(texts.myAIFailed));
    }
  }

  // Typed as a full record, so a new `NavAction` does not compile until it has a handler here. The
  // header and the help panel use entries of it too.
  const actions: Record<NavAction, () => void> = {
    scan: () => setOpen("scanner", true),
    newchat: () => setOpen("chooser", true),
    // The dial pad toggles, whereas the scanner and chooser only open: picking dial a second time
    // closes it.
    dial: () => setOpen("dialPad", !isOpen.dialPad),
    myai: openMyAI,
  };

  // An action wins over the path, so an entry that has both does not navigate from here.
  function follow(entry: NavEntry) {
    if (entry.action) actions[entry.action]();
    else navigate(entry.path);
  }

  // A section with children selects its first child and unfolds the menu, but it is the section's
  // own action or path that is followed, not the child's. A section without children leaves
  // `select` uncalled.
  function pickSection(section: NavSection) {
    if (section.children) {
      select({ section, item: section.children[0] });
      setMenuExpanded(true);
    }
    follow(section);
  }

  function pickItem(item: NavEntry) {
    // The section is kept, as the submenu lists only items of the selected one.
    select({ ...selection, item });
    follow(item);
  }

  return (
    <div className="flex h-full flex-col overflow-hidden bg-surface pt-safe">
      <Button
        className="fixed top-2 left-2 z-banner not-focus:-translate-y-20"
        onClick={() => main.current?.focus()}
      >
        {t(texts.skipToContent)}
      </Button>
      <MyAIFullscreenOverlay />
      <DesktopHeader onScan={actions.scan} />
      <div className="flex min-h-0 flex-1 pr-2 pb-2 [--safe-top:0px]">
        <NavRail selected={selection.section} onPick={pickSection} />
        <SubMenu
          selection={selection}
          expanded={menuExpanded}
          onToggle={() => setMenuExpanded(!menuExpanded)}
          onPick={pickItem}
        />
        <main
          ref={main}
          tabIndex={-1}
          className="relative outline-none flex min-w-0 flex-1 flex-col overflow-hidden rounded-r-card border bg-canvas"
        >
          <ColumnBar
            crumbs={crumbs}
            panelShown={panelShown}
            onTogglePanel={() => setPanelShown(!panelShown)}
          />
          <MainColumn>
            <QrScannerSheet embedded open={isOpen.scanner} onClose={() => setOpen("scanner", false)} />
            <OnDemand onFail={() => setOpen("chooser", false)}>
              {isOpen.chooser && <NewConversationChooser onClose={() => setOpen("chooser", false)} />}
            </OnDemand>
          </MainColumn>
          <OnDemand onFail={() => setOpen("dialPad", false)}>
            {isOpen.dialPad && (
              <DesktopDialPad
                onCall={(number, mode, variant) => {
                  // The pad closes without waiting for the call to be set up.
                  setOpen("dialPad", false);
                  void startCall(number, mode, variant);
                }}
                onContacts={() => {
                  setOpen("dialPad", false);
                  navigate("/home/messages");
                }}
                onClose={() => setOpen("dialPad", false)}
              />
            )}
          </OnDemand>
        </main>
        <ContextPanel
          shown={panelShown}
          crumbs={crumbs}
          onClose={() => setPanelShown(false)}
          onOpenFullChat={actions.myai}
        />
      </div>
      {callScreen}
    </div>
  );
}
