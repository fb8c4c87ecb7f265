import { useState } from "react";
import { Navigate } from "react-router";
import { signInPath } from "./signInPath";

/** Sends a visitor to the sign-in page, which leads back here. */
export function ToSignIn() {
  // The address changes before this is taken down.
  const [path] = useState(signInPath);
  return <Navigate to={path} replace />;
}
