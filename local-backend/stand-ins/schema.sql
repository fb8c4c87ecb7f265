-- What the stand-ins for outside services were asked. The outbox page and the tests read it.

create schema stand_ins;

create table stand_ins.records (
  id bigint generated always as identity primary key,
  port text not null,
  request jsonb not null,
  created_at timestamptz not null default clock_timestamp()
);
create index on stand_ins.records (port, id);

create table stand_ins.recognition_tokens (token text primary key, user_id uuid not null);

-- What a user is about to say, as far as speech recognition is concerned.
create table stand_ins.waiting_phrases (
  id bigint generated always as identity primary key,
  user_id uuid not null,
  text text not null
);

-- The card checkout's own side of each payment.
create table stand_ins.checkouts (
  id text primary key,
  secret uuid not null default gen_random_uuid(),
  description text not null,
  minor_amount integer not null,
  currency text not null,
  success_url text not null,
  cancel_url text not null,
  status text not null default 'open' check (status in ('open', 'paid', 'cancelled')),
  refunded integer not null default 0,
  expires_at timestamptz not null
);

-- The provider's side of each payment that is made with card fields in the app's own page.
create table stand_ins.card_payments (
  id text primary key,
  client_secret text not null unique,
  status text not null default 'open' check (status in ('open', 'succeeded', 'cancelled')),
  refunded boolean not null default false
);

-- Gmail's own side: who has allowed access, and the mail in each mailbox.
create table stand_ins.gmail_grants (
  refresh_token text primary key default gen_random_uuid(),
  code text unique default gen_random_uuid(),
  mailbox text not null
);

create table stand_ins.gmail_mails (
  id bigint generated always as identity primary key,
  mailbox text not null,
  thread_id text not null,
  sender text not null,
  recipient text not null,
  cc text[] not null,
  reply_to text[] not null,
  subject text not null,
  text text not null,
  shown text,
  received_at timestamptz not null,
  is_unread boolean not null,
  is_outgoing boolean not null,
  is_automatic boolean not null
);

create table stand_ins.rtc_rooms (
  room text primary key,
  secret uuid not null default gen_random_uuid()
);

-- What the social-posting stand-in refuses next: a platform or the whole call, for a caption with these words.
create table stand_ins.posting_refusals (
  refused text not null,
  caption text not null
);

-- The video service's own side of each clip. A cancelled one is gone.
create table stand_ins.predictions (
  id text primary key default gen_random_uuid(),
  request jsonb not null,
  polls integer not null default 0
);
