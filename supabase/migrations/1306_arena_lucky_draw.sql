-- The lucky draw. Every lucky vote ever cast is one ticket in it, unless its charge was disputed or given back.

-- One row, so that the arena's page never counts votes.
create table private.lucky_ticket_sales (
  only_row boolean primary key default true check (only_row),
  sold integer not null default 0
);
alter table private.lucky_ticket_sales enable row level security;
insert into private.lucky_ticket_sales default values;

create function private.count_lucky_ticket() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.lucky_ticket_sales set sold = sold + 1 where only_row;
  return null;
end;
$$;

create trigger count_lucky_ticket after insert on public.votes
  for each row when (new.vote_type = 'lucky') execute function private.count_lucky_ticket();

create function public.lucky_tickets_sold() returns integer
language sql stable security definer set search_path = '' as $$
  select sold from private.lucky_ticket_sales
$$;

grant execute on function public.lucky_tickets_sold to anon, authenticated;

create table public.lucky_draw_results (
  id uuid primary key default gen_random_uuid(),
  season_id uuid not null references public.arena_config on delete cascade,
  -- The season's id too: a draw covers all its contests.
  contest_id uuid not null,
  winner_user_id uuid references public.users on delete set null,
  winner_zumi_number text not null default '' check (length(winner_zumi_number) <= 20),
  winner_name text not null default '' check (length(winner_name) <= 100),
  ticket_number text not null check (length(ticket_number) <= 8),
  prize_amount numeric(14, 2) not null check (prize_amount >= 0),
  prize_rank integer not null check (prize_rank > 0),
  -- The press that drew it.
  draw_id uuid not null,
  drawn_at timestamptz not null default now(),
  unique (draw_id, prize_rank)
);

create index on public.lucky_draw_results (season_id, prize_rank);
create index on public.lucky_draw_results (winner_user_id);

alter table public.lucky_draw_results enable row level security;
call private.limit_inserts('public.lucky_draw_results', 100000, '1 day');

grant select (id, season_id, winner_zumi_number, winner_name, ticket_number, prize_amount, prize_rank, drawn_at)
on public.lucky_draw_results to anon, authenticated;

create policy "Anyone reads the winners" on public.lucky_draw_results for select using (true);

-- Or a prize would point to whoever has bought the winner's old number since.
create trigger renumber_winner after update of zumi_number on public.users
  for each row execute function private.renumber('public.lucky_draw_results', 'winner_zumi_number', 'winner_user_id');

-- Gives the number of winning tickets. Ranks past the last amount win that amount. Winners are told at once, so whoever
-- draws must have seen the season's newest draw, of `p_newest`: a colleague may have pressed at the same time.
create function public.run_lucky_draw(
  p_season_id uuid, p_winners integer, p_amounts numeric[], p_draw_id uuid, p_newest timestamptz default null
) returns integer
language plpgsql security definer set search_path = '' as $$
declare
  v_winners integer;
  v_winner record;
begin
  if not private.administers_module('contest') then
    raise 'not_contest_admin';
  end if;
  if (private.begin_deed(auth.uid(), p_draw_id::text, 'lucky draw')).repeated then
    return (select count(*) from public.lucky_draw_results where draw_id = p_draw_id);
  end if;
  perform from public.arena_config where id = p_season_id for no key update;
  if (select max(drawn_at) from public.lucky_draw_results where season_id = p_season_id) is distinct from p_newest then
    raise 'drawn_meanwhile';
  end if;

  with drawn as (
    select ticket_number as number, user_id as voter_id, gen_random_uuid() as lot from public.lottery_entries
    where event_id is null and not exists (
      select from private.vote_payments payment join private.payment_reversals on payment_id = payment.id
      where payment.id = payment_intent_id and (refunded >= amount) is not false
    )
    order by lot limit p_winners
  ), ranked as (
    select number, voter_id, (row_number() over (order by lot))::integer as place from drawn
  ), written as (
    insert into public.lucky_draw_results (
      season_id, contest_id, winner_user_id, winner_zumi_number, winner_name, ticket_number, prize_amount, prize_rank,
      draw_id
    )
    select p_season_id, p_season_id, voter_id, coalesce(account.zumi_number, ''), coalesce(profile.display_name, ''),
      -- As the voter's own list shows it.
      '#' || lpad(number::text, greatest(length(number::text), 4), '0'), coalesce(p_amounts[least(place, cardinality(p_amounts))], 0), place,
      p_draw_id
    from ranked
    left join public.users account on account.user_id = voter_id
    left join public.user_profiles profile on profile.user_id = voter_id
    returning 1
  )
  select count(*) into v_winners from written;

  -- By the names that the results give the tickets. In the order of the ids, since each chat stays locked from then on.
  for v_winner in
    select winner_user_id as id, left(string_agg(
      format('🎫 %s: %s%s', ticket_number, case vote_currency when 'USD' then '$' else vote_currency || ' ' end,
             trim_scale(prize_amount)),
      E'\n' order by prize_rank), 10000) as tickets
    from public.lucky_draw_results join public.arena_config season on season.id = season_id
    where draw_id = p_draw_id and winner_user_id is not null
    group by winner_user_id order by winner_user_id
  loop
    perform private.tell_as_my_ai(
      v_winner.id,
      E'🎉 You have won in the lucky draw!\n' || v_winner.tickets,
      E'🎉 你在幸运抽奖中中奖了！\n' || v_winner.tickets);
  end loop;
  return v_winners;
end;
$$;

grant execute on function public.run_lucky_draw to authenticated;
