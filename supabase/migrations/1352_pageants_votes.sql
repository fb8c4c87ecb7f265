-- A pageant's votes. The client inserts a cast with the terms that it showed; triggers hold it to the real
-- ones, and write the totals, the tickets and the payment in the same transaction.

alter table public.votes
  add foreign key (event_id) references public.pageant_events on delete cascade,
  -- The same as `vote_count`.
  add amount integer,
  add paid_quon numeric,
  add package_id uuid references public.vote_packages on delete set null,
  -- Cast while nothing was charged.
  add test_mode boolean,
  add status text check (length(status) <= 16),
  add constraint pageant_columns check (
    event_id is not null or num_nonnulls(amount, paid_quon, package_id, test_mode, status) = 0
  );

create index on public.votes (event_id) where event_id is not null;
create index on public.votes (package_id) where package_id is not null;

grant insert (event_id, amount, paid_quon, package_id, test_mode, status) on public.votes to authenticated;

alter table public.lottery_entries
  add foreign key (event_id) references public.pageant_events on delete cascade,
  add vote_id uuid references public.votes on delete cascade,
  add voter_user_id uuid references public.users on delete cascade,
  add ticket_code text unique;

create index on public.lottery_entries (event_id);
create index on public.lottery_entries (vote_id);
create index on public.lottery_entries (voter_user_id);

create policy "Voters read their own pageant tickets" on public.lottery_entries
  for select to authenticated using (voter_user_id = (select auth.uid()));

-- The computed column `votes.pageant_contestant`: whom a pageant's vote was for.
create function public.pageant_contestant(public.votes) returns text
language sql stable set search_path = '' as $$
  select display_name from public.pageant_contestants where id = $1.contestant_id;
$$;

grant execute on function public.pageant_contestant(public.votes) to authenticated;

-- The computed column `lottery_entries.status` of a pageant's ticket. A ticket stands and falls with its vote: a test may
-- bring more of them than one transaction could void.
create function public.status(public.lottery_entries) returns text
language sql stable set search_path = '' as $$
  select case status when 'void' then 'void' else 'pending' end from public.votes where id = $1.vote_id;
$$;

grant execute on function public.status(public.lottery_entries) to authenticated;

create sequence private.pageant_ticket_numbers start 1000001;

create function private.generate_lottery_ticket_code(p_event_id uuid) returns text
language sql set search_path = '' as $$
  select upper(left(p_event_id::text, 4)) || '-' || nextval('private.pageant_ticket_numbers')
$$;

-- What a contestant earned from each charged cast.
create table public.pageant_quon_transactions (
  id uuid primary key default gen_random_uuid(),
  contestant_id uuid not null references public.pageant_contestants on delete cascade,
  vote_id uuid unique references public.votes on delete set null,
  contestant_share_quon numeric(19, 4) not null,
  created_at timestamptz not null default now()
);

create index on public.pageant_quon_transactions (contestant_id);

alter table public.pageant_quon_transactions enable row level security;

grant select on public.pageant_quon_transactions to authenticated;

create policy "Contestants read their own revenue" on public.pageant_quon_transactions
  for select to authenticated
  using (contestant_id in (select id from public.pageant_contestants where user_id = (select auth.uid())));

create function public.pageant_revenue(p_contestant_id uuid) returns numeric
language sql stable set search_path = '' as $$
  select coalesce(sum(contestant_share_quon), 0) from public.pageant_quon_transactions
  where contestant_id = p_contestant_id
$$;

grant execute on function public.pageant_revenue to authenticated;

create function private.pageant_test_mode() returns boolean
language sql stable set search_path = '' as $$
  select coalesce(
    (select value_text = 'true' from public.admin_config where key = 'arena.test_mode_no_charge'), true);
$$;

-- The cast with the count, the price and the test mode that really apply to it.
create function private.price_pageant_vote(p_vote public.votes) returns public.votes
language plpgsql stable set search_path = '' as $$
begin
  p_vote.test_mode := p_vote.vote_type <> 'free' and private.pageant_test_mode();

  if p_vote.vote_type = 'package' then
    select vote_count, price_quon into p_vote.vote_count, p_vote.paid_quon
    from public.offered_vote_packages(p_vote.event_id) where id = p_vote.package_id;
    if not found then raise 'package_not_offered'; end if;
  else
    if (p_vote.vote_count between 1 and case p_vote.vote_type when 'free' then 1 else 1000 end) is not true then
      raise 'invalid_vote_count';
    end if;
    p_vote.package_id := null;
    p_vote.paid_quon := round(p_vote.vote_count * case p_vote.vote_type
      when 'paid' then private.setting_number('arena.paid_vote_price_quon', 2.88)
      when 'lottery' then private.setting_number('arena.lottery_vote_price_quon', 28.8)
      else 0
    end, 2);
  end if;

  p_vote.amount := p_vote.vote_count;
  p_vote.amount_paid := 0;
  p_vote.status := 'valid';
  return p_vote;
end;
$$;

create function private.admit_pageant_vote() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_deed record;
  v_event public.pageant_events;
  v_is_early boolean;
  v_priced public.votes;
  v_day tstzrange;
begin
  -- The test mode stays as it is until the commit, or a test's votes could outlive it.
  perform from public.admin_config where key = 'arena.test_mode_no_charge' for share;
  perform private.lock_spender(new.voter_id);
  v_deed := private.begin_deed(
    new.voter_id, new.id::text, format('%s %s votes for %s', new.vote_count, new.vote_type, new.contestant_id));
  if v_deed.repeated then
    return null;
  end if;

  select event.* into v_event
  from public.pageant_contestants contestant
  join public.pageant_events event on event.id = contestant.event_id
  join auth.users account on account.id = contestant.user_id
  where contestant.id = new.contestant_id and contestant.status = 'active' and event.id = new.event_id
    -- Nobody pays into an account that an operator has closed.
    and (account.banned_until > now()) is not true;
  if not found then raise 'contestant_not_active'; end if;
  if v_event.status = 'ended' then raise 'event_ended'; end if;
  if v_event.voting_ends_at <= now() then raise 'voting_ended'; end if;
  -- Test mode lets people try it out before.
  v_is_early := v_event.status in ('upcoming', 'registration');
  if v_is_early and not private.pageant_test_mode() then
    raise 'voting_not_open';
  end if;
  if new.vote_type not in ('free', 'paid', 'package', 'lottery') or v_event.voting_modes -> new.vote_type = 'false' then
    raise 'voting_mode_off';
  end if;

  -- What the row leaves out is filled in; what it claims must be right.
  v_priced := private.price_pageant_vote(new);
  if not to_jsonb(v_priced) @> jsonb_strip_nulls(to_jsonb(new)) then
    raise 'vote_terms_changed';
  end if;

  if new.vote_type = 'free' then
    v_day := private.begin_voting_day(new.voter_id, new.device_fingerprint);
    if private.setting_number('arena.free_vote_daily_limit', 5) <= (
      select count(*) from public.votes
      where voter_id = new.voter_id and vote_type = 'free' and event_id is not null and created_at >= lower(v_day)
    ) then
      raise 'free_vote_daily_limit_exceeded';
    end if;
    perform private.count_newcomers_vote(
      new.voter_id, private.caller_address(), 'pageants', private.setting_number('arena.free_vote_daily_limit', 5));
  end if;
  -- Nothing else bounds the tickets of casts that cost nothing.
  if v_priced.test_mode
    and private.count_call('pageant-test-votes:' || new.voter_id, '1 day', v_priced.vote_count) > 20000
  then
    raise 'RATE_LIMITED';
  end if;

  -- The arena's device limit and contests must not see this row.
  v_priced.device_key := null;
  v_priced.contest_id := null;
  v_priced.test_mode := v_priced.test_mode or v_is_early;
  return v_priced;
end;
$$;

create trigger admit_pageant_vote before insert on public.votes
  for each row when (new.event_id is not null) execute function private.admit_pageant_vote();

create function private.charge_pageant_vote(p_vote public.votes, p_contestant_user_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_country text := (select country_code from public.users where user_id = p_vote.voter_id);
  v_organizer_id uuid := (select organizer_user_id from public.pageant_events where id = p_vote.event_id);
begin
  perform private.split_revenue(
    p_vote.voter_id, 'pageant_vote', p_vote.paid_quon,
    jsonb_build_object('contestant', p_contestant_user_id, 'organizer', v_organizer_id),
    v_country, 'pageant-vote-' || p_vote.id, 'votes', p_vote.id);

  -- The user may also be paid as organizer or referrer, so the share is worked out for the registration's own id.
  insert into public.pageant_quon_transactions (contestant_id, vote_id, contestant_share_quon)
  select p_vote.contestant_id, p_vote.id, coalesce(sum(amount), 0)
  from unnest(private.revenue_legs(
    p_vote.voter_id, 'pageant_vote', p_vote.paid_quon, jsonb_build_object('contestant', p_vote.contestant_id), v_country))
  where owner_id = p_vote.contestant_id;
end;
$$;

create function private.settle_pageant_vote() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_bonus integer := coalesce((select bonus_lottery_entries from public.vote_packages where id = new.package_id), 0);
  v_contestant_user_id uuid;
begin
  insert into public.lottery_entries (vote_id, voter_user_id, event_id, ticket_code)
  select new.id, new.voter_id, new.event_id, private.generate_lottery_ticket_code(new.event_id)
  from generate_series(1, new.vote_count + v_bonus) where new.vote_type <> 'free';

  update public.pageant_contestants
  set free_votes = free_votes + new.vote_count * (new.vote_type = 'free')::integer,
      paid_votes = paid_votes + new.vote_count * (new.vote_type = 'paid')::integer,
      package_votes = package_votes + new.vote_count * (new.vote_type = 'package')::integer,
      lottery_votes = lottery_votes + new.vote_count * (new.vote_type = 'lottery')::integer
  where id = new.contestant_id
  returning user_id into v_contestant_user_id;

  if new.paid_quon > 0 and not new.test_mode then
    perform private.charge_pageant_vote(new, v_contestant_user_id);
  end if;
  return null;
end;
$$;

create trigger settle_pageant_vote after insert on public.votes
  for each row when (new.event_id is not null) execute function private.settle_pageant_vote();

-- What was cast in test mode goes when it is switched off, with its tickets. Where the voting has ended, the result stands.
create function private.void_test_votes() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_contestant record;
begin
  -- It may be on again by the commit.
  if private.pageant_test_mode() then
    return null;
  end if;

  -- The contestants are told last, since their chats stay locked from then on.
  for v_contestant in
    with voided as (
      update public.votes set status = 'void'
      from public.pageant_events event
      where event.id = event_id and votes.test_mode and votes.status = 'valid'
        and event.status <> 'ended' and (event.voting_ends_at <= now()) is not true
      returning contestant_id, vote_type, vote_count
    ), lowered as (
      update public.pageant_contestants
      set free_votes = free_votes - free, paid_votes = paid_votes - paid, package_votes = package_votes - package,
          lottery_votes = lottery_votes - lottery
      from (
        select contestant_id,
          coalesce(sum(vote_count) filter (where vote_type = 'free'), 0) as free,
          coalesce(sum(vote_count) filter (where vote_type = 'paid'), 0) as paid,
          coalesce(sum(vote_count) filter (where vote_type = 'package'), 0) as package,
          coalesce(sum(vote_count) filter (where vote_type = 'lottery'), 0) as lottery
        from voided group by contestant_id
      ) test
      where pageant_contestants.id = contestant_id
      returning user_id, event_id, total_votes
    )
    select user_id, name, total_votes from lowered join public.pageant_events event on event.id = event_id
    order by user_id
  loop
    perform private.tell_as_my_ai(
      v_contestant.user_id,
      format('🗳️ The test of "%s" is over. Votes from the test no longer count: you have %s now.',
             v_contestant.name, v_contestant.total_votes),
      format('🗳️ 「%s」的测试已结束，测试期间的投票不再计入，你目前有 %s 票。',
             v_contestant.name, v_contestant.total_votes));
  end loop;
  return null;
end;
$$;

create constraint trigger void_test_votes after update on public.admin_config
  deferrable initially deferred
  for each row when (new.key = 'arena.test_mode_no_charge' and new.value_text is distinct from old.value_text)
  execute function private.void_test_votes();
