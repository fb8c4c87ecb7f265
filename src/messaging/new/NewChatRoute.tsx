import { useSearchParams } from "react-router";
import { NewDirectChatPage } from "./NewDirectChatPage";
import { NewGroupChatPage } from "./NewGroupChatPage";

export default function NewChatRoute() {
  const [query] = useSearchParams();
  return query.get("type") === "group" ? <NewGroupChatPage /> : <NewDirectChatPage />;
}
