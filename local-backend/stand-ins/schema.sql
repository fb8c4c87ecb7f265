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
  expires_at timestamptz not null
);

-- The provider's side of each payment that is made with card fields in the app's own page.
create table stand_ins.card_payments (
  id text primary key,
  client_secret text not null unique,
  status text not null default 'open' check (status in ('open', 'succeeded'))
);

create table stand_ins.rtc_rooms (
  room text primary key,
  secret uuid not null default gen_random_uuid()
);
