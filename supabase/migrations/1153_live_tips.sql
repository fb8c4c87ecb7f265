insert into public.business_revenue_splits (business_key, split_config, paid_keys, ecosystem_ratio, description)
values ('livestream_tip', '{"host": 0.7}', '{host}', 0.3, 'Tips in live rooms');

-- The record of a payment outlasts its room and both accounts, so it has no foreign key to them.
create table public.livestream_tips (
  id uuid primary key default gen_random_uuid(),
  room_id uuid not null,
  host_user_id uuid not null,
  tipper_user_id uuid not null,
  tipper_name text,
  amount_quon numeric not null,
  host_share_quon numeric not null,
  -- The room's totals with this tip, so that one event tells its viewers all.
  room_total_quon numeric not null,
  room_share_quon numeric not null,
  created_at timestamptz not null default now()
);

create index on public.livestream_tips (room_id, room_total_quon desc);

alter publication supabase_realtime add table public.livestream_tips;

alter table public.livestream_tips enable row level security;

-- The change feed delivers a row only to those who may read its key.
grant select (id, room_id, tipper_name, amount_quon, host_share_quon, room_total_quon, room_share_quon)
on public.livestream_tips to anon, authenticated;

create policy "Everyone reads tips" on public.livestream_tips
  for select to anon, authenticated using (true);

-- The computed columns `live_rooms.tip_total_quon` and `host_share_total_quon`.
create function public.tip_total_quon(public.live_rooms) returns numeric
language sql stable set search_path = '' as $$
  select coalesce(max(room_total_quon), 0) from public.livestream_tips where room_id = $1.id;
$$;

create function public.host_share_total_quon(public.live_rooms) returns numeric
language sql stable set search_path = '' as $$
  select coalesce(max(room_share_quon), 0) from public.livestream_tips where room_id = $1.id;
$$;

grant execute on function public.tip_total_quon(public.live_rooms), public.host_share_total_quon(public.live_rooms)
to anon, authenticated;

create function private.tip_live_room(p_key text, p_tipper_id uuid, p_room_id uuid, p_amount numeric) returns void
language plpgsql set search_path = '' as $$
declare
  v_deed record;
  v_room public.live_rooms;
  v_host_share numeric;
begin
  perform private.lock_spender(p_tipper_id);

  v_deed := private.begin_deed(p_tipper_id, p_key, format('tip of %s in %s', p_amount, p_room_id));
  if v_deed.repeated then
    return;
  end if;

  if p_amount not in (1, 5, 10, 50, 100) then raise 'invalid_amount'; end if;

  select * into v_room from public.live_rooms where id = p_room_id and status = 'live' for no key update;
  if not found then raise 'room_not_live'; end if;
  if v_room.host_user_id = p_tipper_id then raise 'own_room'; end if;
  perform private.refuse_if_blocked(p_tipper_id, v_room.host_user_id);

  perform private.split_revenue(
    p_tipper_id, 'livestream_tip', p_amount, jsonb_build_object('host', v_room.host_user_id),
    (select country_code from public.users where user_id = p_tipper_id), 'deed:' || v_deed.id,
    'livestream_tips', v_deed.id);

  v_host_share := private.share_by_rule('livestream_tip', 'host', p_amount);

  insert into public.livestream_tips (
    id, room_id, host_user_id, tipper_user_id, tipper_name, amount_quon, host_share_quon, room_total_quon, room_share_quon
  )
  values (
    v_deed.id, p_room_id, v_room.host_user_id, p_tipper_id,
    (select nullif(display_name, '') from public.user_profiles where user_id = p_tipper_id), p_amount, v_host_share,
    public.tip_total_quon(v_room) + p_amount, public.host_share_total_quon(v_room) + v_host_share);
end;
$$;
