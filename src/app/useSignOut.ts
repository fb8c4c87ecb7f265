// biome-ignore lint/style/noRestrictedImports: signing out leads away from whatever page is open
import { useNavigate } from "react-router";
import { signOutLocal } from "@/core/auth/signOutLocal";

export function useSignOut() {
  const navigate = useNavigate();
  return async () => {
    await signOutLocal();
    navigate("/login", { replace: true });
  };
}
