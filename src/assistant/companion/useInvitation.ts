import { useEffect, useState } from "react";
import { useLocation } from "react-router";
import { keepInviteCode, pendingInviteCode } from "@/accounts/register/inviteCode";
import { findInviterName } from "./api";
import { detectCompanionLanguage } from "./language";

const A_FRIEND = { en: "a friend", zh: "一位朋友" };

/** Who invited this visitor. The last values stay after a sign-in. */
export function useInvitation(isLoggedIn: boolean) {
  const { pathname, search } = useLocation();
  const [refCode, setRefCode] = useState<string>();
  const [inviter, setInviter] = useState<{ code: string; name: string }>();

  // Here and not on the home page, which the desktop replaces by its own.
  useEffect(() => {
    if (pathname === "/home") keepInviteCode(new URLSearchParams(search).get("ref") ?? "");
    const code = pendingInviteCode();
    if (code && !isLoggedIn) setRefCode(code);
  }, [pathname, search, isLoggedIn]);

  useEffect(() => {
    if (!refCode || isLoggedIn) return;
    let wanted = true;
    void findInviterName(refCode).then((name) => {
      if (wanted && name !== null)
        setInviter({ code: refCode, name: name || A_FRIEND[detectCompanionLanguage()] });
    });
    return () => {
      wanted = false;
    };
  }, [refCode, isLoggedIn]);

  return { refCode, inviterName: inviter?.code === refCode ? inviter?.name : undefined };
}
