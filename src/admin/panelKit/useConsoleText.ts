import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";

export const useConsoleText = () => useText("zhAndTw");

export const useConsoleDate = () => useFormatDate("zhAndTw");
