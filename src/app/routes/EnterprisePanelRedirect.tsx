/*
 * Forwards a panel's former address, encoding the decoded name again so `a/b` stays one segment.
 */
import { Navigate, useParams } from "react-router";

export default function EnterprisePanelRedirect() {
  const { panel = "" } = useParams();
  return <Navigate to={`/home/admin/org/p/${encodeURIComponent(panel)}`} replace />;
}
