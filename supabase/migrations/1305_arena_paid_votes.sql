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
alter table private.vote_payments enable row level security;

insert into private.jobs (name, every) values ('settle-vote-payments', '10 minutes');

-- What a new payment is charged. The voter has seen `p_expected_price` and has agreed to no other.
create function private.price_vote(
  p_contestant_id uuid, p_vote_type text, p_expected_price numeric, out amount numeric, out currency text
)
language plpgsql stable set search_path = '' as $$
declare
  v_season public.arena_config := private.active_season();
begin
  amount := case p_vote_type when 'lucky' then v_season.price_lucky_vote else v_season.price_normal_vote end;
  currency := v_season.vote_currency;
  perform private.refuse_ended_contest(p_contestant_id);
  if not exists (select from public.contestants where id = p_contestant_id) then
    raise 'contestant_not_found';
  elsif v_season.unlimited_free_voting or coalesce(amount, 0) = 0 then
    raise 'not_on_sale';
  elsif amount <> p_expected_price then
    raise 'price_changed';
  end if;
end;
$$;

-- The season is not asked again: a vote that has been paid for counts, also after the price or the contest moved on.
create function private.admit_paid_vote() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.vote_payments set vote_id = new.id
  where id = (
    select id from private.vote_payments
    where voter_id = new.voter_id and contestant_id = new.contestant_id and vote_type = new.vote_type
      and status = 'succeeded' and vote_id is null
    order by created_at limit 1
    for update skip locked
  )
  returning amount into new.amount_paid;
  if not found then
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

grant select, insert (user_id, candidate_id, contest_id, payment_intent_id) on public.lottery_entries to authenticated;

create policy "Voters read their own arena tickets" on public.lottery_entries
  for select to authenticated using (user_id = (select auth.uid()));

create policy "Voters claim their own arena tickets" on public.lottery_entries
  for insert to authenticated with check (user_id = (select auth.uid()));

create function private.issue_arena_ticket() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  select vote.contestant_id, vote.contest_id into new.candidate_id, new.contest_id
  from private.vote_payments payment join public.votes vote on vote.id = payment.vote_id
  where payment.id = new.payment_intent_id and payment.voter_id = new.user_id and payment.vote_type = 'lucky';
  if not found then
    raise 'payment_required';
  end if;
  new.ticket_number := nextval('private.arena_ticket_numbers');
  return new;
end;
$$;

create trigger issue_arena_ticket before insert on public.lottery_entries
  for each row when (new.event_id is null) execute function private.issue_arena_ticket();

-- Payments that still lack their vote, or a lucky one its ticket.
create view private.unfinished_vote_payments with (security_invoker = true) as
select * from private.vote_payments payment
where status in ('open', 'succeeded') and (
  vote_id is null
  or vote_type = 'lucky' and not exists (select from public.lottery_entries where payment_intent_id = payment.id)
);
