import { useEffect } from "react";
import { useParams, useSearchParams } from "react-router";
import { keepInviteCode } from "@/accounts/register/inviteCode";
import { LoadingState } from "@/ui/frame/LoadingState";
import { useNavigate } from "@/ui/frame/useNavigate";

/** An invitation link: keeps the inviter's code until the visitor signs up. */
export default function JoinRedirect() {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const code = useParams().code ?? query.get("ref");

  useEffect(() => {
    if (code) keepInviteCode(code);
    navigate(code ? `/home?ref=${encodeURIComponent(code)}` : "/home", { replace: true });
  }, [code, navigate]);

  // This page stays until the next one's code is there.
  return <LoadingState className="h-full" />;
}
