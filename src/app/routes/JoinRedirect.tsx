import { useEffect } from "react";
import { useNavigate, useParams, useSearchParams } from "react-router";
import { keepInviteCode } from "@/accounts/register/inviteCode";

/** An invitation link: keeps the inviter's code until the visitor signs up. */
export default function JoinRedirect() {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const code = useParams().code ?? query.get("ref");

  useEffect(() => {
    if (code) keepInviteCode(code);
    navigate(code ? `/home?ref=${encodeURIComponent(code)}` : "/home", { replace: true });
  }, [code, navigate]);

  return null;
}
