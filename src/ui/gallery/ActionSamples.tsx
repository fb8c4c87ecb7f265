/*
 * Shows the buttons, chips, segmented control and tabs of the kit in one gallery section. The
 * lists at the top drive the repeated samples, and the rest is written out one by one. The chips
 * and the period control are controlled by state held here, while the tabs keep their own, so
 * choosing a chip does not move the tabs although both draw from `filters`.
 */
import { Mic, Phone, PhoneOff, Plus, Send, Sparkles } from "lucide-react";
import { useState } from "react";
import { Button } from "../actions/Button";
import { ButtonLink } from "../actions/ButtonLink";
import { Chip, ChipRow } from "../actions/Chip";
import { IconButton } from "../actions/IconButton";
import { SegmentedControl } from "../actions/SegmentedControl";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "../actions/Tabs";
import { Card } from "../content/Card";
import { Section } from "../frame/Section";

/**
 * `as const` keeps the literal names; without it they would widen to `string`. `brand` and `link`
 * are not in the list, as each has a sample of its own below.
 */
const variants = [
  "primary",
  "secondary",
  "soft",
  "outline",
  "ghost",
  "success",
  "danger",
  "danger-soft",
] as const;
/**
 * Used for the chips, the tab triggers and the tab panels. A name is both React key and tab value,
 * so it must be unique, and `All` must stay because both start on it.
 */
const filters = ["All", "Unread", "Groups", "My AI"];
/**
 * 7 becomes `{ value: 7, label: "7 days" }`. The values stay numbers, as does the `days` state
 * they are matched with.
 */
const periods = [7, 30, 90].map((days) => ({ value: days, label: `${days} days` }));

export function ActionSamples() {
  const [filter, setFilter] = useState("All");
  // Must be one of the values in `periods`, or the control would start on a period it does not
  // offer.
  const [days, setDays] = useState(7);
  return (
    <Section title="Actions">
      <div className="flex flex-wrap items-center gap-2">
        {variants.map((variant) => (
          <Button key={variant} variant={variant} className="capitalize">
            {variant}
          </Button>
        ))}
        <Button size="sm" loading>
          Sending
        </Button>
        <Button size="sm" icon={Send} disabled>
          Disabled
        </Button>
        <ButtonLink to="/" variant="link" size="sm">
          A link
        </ButtonLink>
      </div>
      <Button variant="brand" size="lg" icon={Sparkles} block>
        Ask My AI
      </Button>
      <Card className="dark flex items-center justify-between">
        <IconButton label="Add" icon={Plus} size="sm" variant="soft" />
        <IconButton label="Send" icon={Send} />
        <IconButton label="Mute" icon={Mic} size="lg" variant="secondary" />
        <IconButton label="Hang up" icon={PhoneOff} size="lg" variant="danger" />
        <IconButton label="Answer" icon={Phone} size="xl" variant="success" />
      </Card>
      <ChipRow>
        {filters.map((name) => (
          <Chip key={name} selected={name === filter} onClick={() => setFilter(name)}>
            {name}
          </Chip>
        ))}
      </ChipRow>
      <SegmentedControl label="Period" value={days} onValueChange={setDays} options={periods} />
      <Tabs defaultValue="All">
        <TabsList>
          {filters.map((name) => (
            <TabsTrigger key={name} value={name}>
              {name}
            </TabsTrigger>
          ))}
        </TabsList>
        {filters.map((name) => (
          <TabsContent key={name} value={name} className="text-muted text-sm">
            The panel of “{name}”.
          </TabsContent>
        ))}
      </Tabs>
    </Section>
  );
}
