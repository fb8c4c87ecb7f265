import { useEffect } from "react";
import { settings } from "@/core/settings";
import { POLICY_TITLE, policyHtml } from "./policy";
import "./policy.css";

export default function ChildSafetyPage() {
  useEffect(() => {
    const previous = document.title;
    document.title = POLICY_TITLE;
    return () => {
      document.title = previous;
    };
  }, []);

  // biome-ignore lint/security/noDangerouslySetInnerHtml: our own text, with the settings escaped
  return <article className="policy" dangerouslySetInnerHTML={{ __html: policyHtml(settings) }} />;
}
