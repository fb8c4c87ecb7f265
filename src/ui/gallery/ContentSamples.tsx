/*
 * Shows how the kit presents content: cards, a QR code, list rows, a table, avatars, icon tiles
 * and badges. All of it is fixed sample data, with no state and no handlers here, so pressing a
 * card button changes nothing and its `aria-pressed` stays as written. The rows with `to` are
 * links to the root route, while the one for sounds has no `to` and carries a switch instead. The
 * samples differ in their optional props on purpose of comparison, such as an avatar with and
 * without a name.
 */
import { Bell, ShieldCheck, Wallet } from "lucide-react";
import { Button } from "../actions/Button";
import { Avatar } from "../content/Avatar";
import { Badge } from "../content/Badge";
import {
  Card,
  CardButton,
  CardContent,
  CardDescription,
  CardFooter,
  CardHeader,
  CardTitle,
} from "../content/Card";
import { CountBadge } from "../content/CountBadge";
import { Detail, DetailList } from "../content/DetailList";
import { IconTile } from "../content/IconTile";
import { ListGroup, ListRow } from "../content/ListRow";
import { QrCode } from "../content/QrCode";
import { Table } from "../content/Table";
import { Switch } from "../forms/Switch";
import { Section } from "../frame/Section";

/**
 * `as const` keeps these as literal names and not plain strings. The `success` badge is shown in
 * the identity row instead, and the badges named after tones are in `TokenSamples`.
 */
const badges = ["default", "secondary", "destructive", "outline"] as const;
/**
 * The table takes `name` as its row key, so two entries must not share one. Amounts are finished
 * text, with sign and thousands separator in place, and the cell prints them as they are; a number
 * put here would appear without either.
 */
const entries = [
  { name: "Top-up", amount: "+1,000" },
  { name: "Red packet", amount: "−88" },
];

export function ContentSamples() {
  // A fragment and not a wrapping element: `Gallery` gives its spacing and its rule against column
  // breaks to direct children. This way each of the three sections gets both and can fall into a
  // different column; inside one `div` they would have to stay together as a single tall block.
  return (
    <>
      <Section title="Cards">
        <Card variant="brand" padding="lg">
          <p className="text-sm">Quon balance</p>
          <p className="text-display tabular-nums">12,480.50</p>
        </Card>
        <Card>
          <CardHeader>
            <CardTitle>Transfer to Mei</CardTitle>
            <CardDescription>Arrives at once.</CardDescription>
          </CardHeader>
          <CardContent>
            <DetailList>
              <Detail label="Amount">250 Quon</Detail>
              <Detail label="Fee">Free</Detail>
            </DetailList>
          </CardContent>
          <CardFooter>
            <Button size="sm" variant="soft">
              Receipt
            </Button>
          </CardFooter>
        </Card>
        <div className="grid grid-cols-2 gap-3">
          <CardButton aria-pressed>100 Quon</CardButton>
          <CardButton aria-pressed={false}>500 Quon</CardButton>
        </div>
      </Section>
      <Section title="QR code">
        <QrCode value="https://example.com/join?ref=10001" label="Invitation" size={140} />
      </Section>
      <Section title="Lists">
        <ListGroup>
          <ListRow
            to="/"
            leading={<Avatar name="Mei Lin" />}
            title="Mei Lin"
            description="See you at the station at eight, I have the tickets"
            value={<CountBadge count={3} />}
            chevron={false}
            truncate
          />
          <ListRow to="/" icon={Wallet} title="Wallet" value="12,480" />
          <ListRow
            to="/"
            icon={ShieldCheck}
            tone="success"
            title="Identity"
            value={<Badge variant="success">Verified</Badge>}
          />
          <ListRow icon={Bell} tone="warning" title="Sounds" trailing={<Switch aria-label="Sounds" />} />
        </ListGroup>
        <Table
          label="History"
          rows={entries}
          rowKey={(entry) => entry.name}
          columns={[
            { header: "Entry", cell: (entry) => entry.name },
            { header: "Quon", cell: (entry) => entry.amount, align: "end" },
          ]}
        />
        <div className="flex items-center gap-3">
          <Avatar size="xl" name="Zumi" shape="square" />
          <Avatar size="lg" name="陈伟" />
          <Avatar name="Ada" />
          <Avatar size="sm" />
          <Avatar size="xs" name="Bo" />
        </div>
        <div className="flex items-center gap-3">
          <IconTile icon={Wallet} tone="brand" size="lg" />
          <IconTile icon={ShieldCheck} tone="success" />
          <IconTile icon={Bell} size="sm" />
        </div>
        <div className="flex gap-2">
          {badges.map((variant) => (
            <Badge key={variant} variant={variant}>
              {variant}
            </Badge>
          ))}
        </div>
      </Section>
    </>
  );
}
