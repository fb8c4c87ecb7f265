import { Outlet } from "react-router";

/** The frame of every page below "/home". */
export default function HomeShell() {
  return (
    <div className="flex h-full flex-col">
      <Outlet />
    </div>
  );
}
