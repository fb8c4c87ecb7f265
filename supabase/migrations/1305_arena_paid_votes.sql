-- Votes paid by card, and the tickets of the lucky ones. The money stays outside the wallet's book.

create table private.vote_payments (
  -- The provider's id.
  id text primary key,
  voter_id uuid not null references public.users on delete cascade,
  contestant_id uuid not null,
  vote_type text not null check (vote_type in ('normal', 'lucky')),
  amount numeric(12, 2) not null,
  currency text not null,
  status text not null default 'open' check (status in ('open', 'succeeded', 'cancelled', 'refunded')),
  -- The vote that used it up.
  vote_id uuid unique references public.votes on delete cascade deferrable initially deferred,
  created_at timestamptz not null default now()
);
create index on private.vote_payments (voter_id, contestant_id);
create index on private.vote_payments (created_at);
-- Of two devices that begin one vote at the same moment, the second goes on with the first one's payment.
create unique index on private.vote_payments (voter_id, contestant_id, vote_type, amount, currency)
  where status in ('open', 'succeeded') and vote_id is null;
alter table private.vote_payments enable row level security;

insert into private.jobs (name, every) values ('settle-vote-payments', '10 minutes');

-- What a new payment is charged. The voter has seen the expected price, in its currency, and has agreed to no other.
create function private.price_vote(
  p_contestant_id uuid, p_vote_type text, p_expected_price numeric, p_expected_currency text,
  out amount numeric, out currency text
)
language plpgsql stable set search_path = '' as $$
declare
  v_season public.arena_config := private.active_season();
begin
  amount := case
    when p_vote_type <> 'lucky' then v_season.price_normal_vote
    when v_season.lucky_draw_enabled then v_season.price_lucky_vote
  end;
  currency := v_season.vote_currency;
  perform private.refuse_ended_contest(p_contestant_id);
  if not exists (select from public.contestants where id = p_contestant_id) then
    raise 'contestant_not_found';
  elsif v_season.unlimited_free_voting or coalesce(amount, 0) = 0 then
    raise 'not_on_sale';
  elsif (amount, currency) <> (p_expected_price, p_expected_currency) then
    raise 'price_changed';
  end if;
end;
$$;

-- Only `cast_paid_vote` has noted a vote with its payment before it is stored.
create function private.admit_paid_vote() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.amount_paid := (select amount from private.vote_payments where vote_id = new.id);
  if new.amount_paid is null then
    raise 'payment_required';
  end if;
  return new;
end;
$$;

create trigger admit_paid_arena_vote before insert on public.votes
  for each row when (new.event_id is null and new.vote_type <> 'free') execute function private.admit_paid_vote();

-- As in `votes`, a row with `event_id` is a pageant's.
create table public.lottery_entries (
  id uuid primary key default gen_random_uuid(),
  event_id uuid,
  user_id uuid references public.users on delete cascade,
  candidate_id uuid,
  contest_id uuid,
  payment_intent_id text unique references private.vote_payments on delete cascade,
  ticket_number integer unique,
  created_at timestamptz not null default now(),
  constraint arena_ticket check (
    event_id is not null or num_nulls(user_id, candidate_id, contest_id, payment_intent_id, ticket_number) = 0
  )
);

create index on public.lottery_entries (user_id, contest_id);

create sequence private.arena_ticket_numbers;

alter table public.lottery_entries enable row level security;
-- One cast at a pageant brings up to a thousand tickets.
call private.limit_inserts('public.lottery_entries', 20000, '1 hour');

grant select on public.lottery_entries to authenticated;

create policy "Voters read their own arena tickets" on public.lottery_entries
  for select to authenticated using (user_id = (select auth.uid()));

-- Gives a charged payment its vote, and a lucky one its ticket, once however often it is called. The season is not asked
-- again: a vote that was paid for counts, also after the price or the contest has moved on. False if the contestant is
-- gone, so that the payment has to be given back, or if an operator has done that already.
create function private.cast_paid_vote(p_payment_id text, p_device_fingerprint text default null) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_payment private.vote_payments;
  v_contest_id uuid;
  v_vote_id constant uuid := gen_random_uuid();
begin
  select * into strict v_payment from private.vote_payments
  where id = p_payment_id and status in ('succeeded', 'refunded') for update;
  if v_payment.vote_id is not null then
    return true;
  elsif v_payment.status = 'refunded' then
    return false;
  end if;
  select contest_id into v_contest_id from public.contestants where id = v_payment.contestant_id for key share;
  if not found or exists (
    select from private.payment_reversals where payment_id = p_payment_id and refunded >= v_payment.amount
  ) then
    return false;
  end if;

  update private.vote_payments set vote_id = v_vote_id where id = p_payment_id;
  insert into public.votes (id, voter_id, contest_id, contestant_id, vote_type, device_fingerprint)
  values (
    v_vote_id, v_payment.voter_id, v_contest_id, v_payment.contestant_id, v_payment.vote_type, p_device_fingerprint);
  if v_payment.vote_type = 'lucky' then
    insert into public.lottery_entries (user_id, candidate_id, contest_id, payment_intent_id, ticket_number)
    values (
      v_payment.voter_id, v_payment.contestant_id, v_contest_id, p_payment_id, nextval('private.arena_ticket_numbers'));
  end if;
  return true;
end;
$$;
