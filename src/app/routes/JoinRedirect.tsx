import { useEffect } from "react";
import { useNavigate, useSearchParams } from "react-router";
import { deviceStore } from "@/platform/deviceStore";

/** An invitation link: keeps the inviter's code until the visitor signs up. */
export default function JoinRedirect() {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const code = query.get("ref");

  useEffect(() => {
    if (code) deviceStore.set("zumi_ref_code", code);
    navigate(code ? `/home?ref=${encodeURIComponent(code)}` : "/home", { replace: true });
  }, [code, navigate]);

  return null;
}
