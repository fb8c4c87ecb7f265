import type { ReactNode } from "react";
import type { Text } from "@/core/language/text";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { useConsoleText } from "../useConsoleText";

interface SubTabsProps<TabKey extends string> {
  /** In the order of the row; the first is shown at the start. */
  labels: Record<TabKey, Text>;
  panels: Record<NoInfer<TabKey>, ReactNode>;
  /** For a panel that changes its sub-tab itself. */
  value?: string;
  onValueChange?(key: string): void;
}

/** The views within one panel. Only the chosen one exists. */
export function SubTabs<TabKey extends string>({ labels, panels, ...choice }: SubTabsProps<TabKey>) {
  const t = useConsoleText();
  return (
    <Tabs defaultValue={Object.keys(labels)[0]} {...choice}>
      <TabsList>
        {Object.entries<Text>(labels).map(([key, label]) => (
          <TabsTrigger key={key} value={key} className="text-sm max-md:px-1.5!">
            {t(label)}
          </TabsTrigger>
        ))}
      </TabsList>
      {Object.entries<ReactNode>(panels).map(([key, panel]) => (
        <TabsContent key={key} value={key}>
          {panel}
        </TabsContent>
      ))}
    </Tabs>
  );
}
