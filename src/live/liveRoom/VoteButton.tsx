/*
 * Opens the sheet for voting for the host, whose code is loaded only once the button has been
 * pressed.
 */
import { lazy, useState } from "react";
import { OnDemand } from "@/core/shell/OnDemand";
import { Button } from "@/ui/actions/Button";
import type { HostContestant } from "./api";

/**
 * Made once, outside the component: a lazy component created during render would remount at each
 * render.
 */
const HostVoteSheet = lazy(() => import("./HostVoteSheet"));

export function VoteButton(props: { roomId: string; contestant: HostContestant }) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Button variant="brand" size="sm" className="rounded-full" onClick={() => setOpen(true)}>
        为主播投票
      </Button>
      <OnDemand onFail={() => setOpen(false)}>
        {open && <HostVoteSheet {...props} onClose={() => setOpen(false)} />}
      </OnDemand>
    </>
  );
}
