import { Navigate, useLocation } from "react-router";

export default function ActivityRedirect() {
  const { pathname, search } = useLocation();
  return <Navigate to={`/home${pathname}${search}`} replace />;
}
