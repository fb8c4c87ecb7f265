import { settings } from "@/core/settings";
import { policyHtml } from "./policy";
import "./policy.css";

export default function ChildSafetyPage() {
  // biome-ignore lint/security/noDangerouslySetInnerHtml: our own text, with the settings escaped
  return <article className="policy" dangerouslySetInnerHTML={{ __html: policyHtml(settings) }} />;
}
