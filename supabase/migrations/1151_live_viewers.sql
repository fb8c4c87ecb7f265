-- Who is watching a live room, and who may enter its media channel.

create table public.live_room_viewers (
  room_id uuid not null references public.live_rooms on delete cascade,
  viewer_id uuid not null references auth.users on delete cascade,
  last_seen_at timestamptz not null default now(),
  primary key (room_id, viewer_id)
);

create index on public.live_room_viewers (viewer_id);

alter table public.live_room_viewers enable row level security;
call private.limit_inserts('public.live_room_viewers', 30, '1 minute');

grant select, insert, update, delete on public.live_room_viewers to authenticated;

create policy "Viewers keep their own presence in another's live room" on public.live_room_viewers
  for all to authenticated
  using (viewer_id = (select auth.uid()))
  with check (
    viewer_id = (select auth.uid())
    and exists (
      select from public.live_rooms where id = room_id and status = 'live' and host_user_id <> viewer_id
    )
  );

-- An upsert needs the right to update the key, but a row that moved would stay counted where it was.
create trigger keep_room before update on public.live_room_viewers
  for each row when (new.room_id <> old.room_id) execute function private.refuse_write('room_is_fixed');

-- The device's clock decides nothing.
create function private.stamp_heartbeat() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.last_seen_at := now();
  return new;
end;
$$;

create trigger stamp_heartbeat before insert or update on public.live_room_viewers
  for each row when (current_user = 'authenticated') execute function private.stamp_heartbeat();

-- The exact figures. Each change of a room's own row is told to everyone in it, who may be thousands.
create table private.live_room_tallies (
  room_id uuid primary key references public.live_rooms on delete cascade,
  viewers integer not null,
  peak integer not null,
  shown_at timestamptz not null default '-infinity'
);

alter table private.live_room_tallies enable row level security;

-- Copies what has changed into the room's row, at most every ten seconds, or when the last viewer has left.
create function private.show_live_tally(p_room_id uuid) returns void
language sql set search_path = '' as $$
  with changed as (
    update private.live_room_tallies as tally set shown_at = now()
    from public.live_rooms as room
    where tally.room_id = p_room_id and room.id = p_room_id and room.status = 'live'
      and (tally.viewers <> room.viewer_count or tally.peak > room.peak_viewers)
      and (tally.shown_at < now() - interval '10 seconds' or tally.viewers = 0)
    returning tally.viewers, tally.peak
  )
  update public.live_rooms set viewer_count = viewers, peak_viewers = greatest(peak_viewers, peak)
  from changed where id = p_room_id;
$$;

create function private.count_live_viewer() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'INSERT' then
    insert into private.live_room_tallies as tally (room_id, viewers, peak) values (new.room_id, 1, 1)
    on conflict (room_id) do update set viewers = tally.viewers + 1, peak = greatest(tally.peak, tally.viewers + 1);
  elsif tg_op = 'DELETE' then
    update private.live_room_tallies set viewers = viewers - 1 where room_id = old.room_id;
  end if;
  perform private.show_live_tally(coalesce(new.room_id, old.room_id));
  return null;
end;
$$;

-- Heartbeats show what came too soon after the last change.
create trigger count_viewer after insert or update or delete on public.live_room_viewers
  for each row execute function private.count_live_viewer();

create function private.settle_live_peak() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.peak_viewers := greatest(new.peak_viewers, (select peak from private.live_room_tallies where room_id = new.id));
  return new;
end;
$$;

create trigger settle_peak before update of status on public.live_rooms
  for each row when (new.status = 'ended') execute function private.settle_live_peak();

-- A client picks its own uid, and whoever joins under one that is in use puts its holder out.
create table private.live_room_uids (
  room_id uuid not null references public.live_rooms on delete cascade,
  uid integer not null,
  user_id uuid not null,
  primary key (room_id, uid)
);

alter table private.live_room_uids enable row level security;

-- The user's role in a live room's channel, where the uid is theirs from now on. Null if no such room is on air.
create function private.admit_to_live_room(p_user_id uuid, p_channel text, p_uid integer) returns text
language plpgsql set search_path = '' as $$
declare
  v_room public.live_rooms;
begin
  select * into v_room from public.live_rooms where agora_channel = p_channel and status = 'live' for key share;
  if not found then return null; end if;

  insert into private.live_room_uids as given values (v_room.id, p_uid, p_user_id)
  on conflict (room_id, uid) do update set user_id = excluded.user_id where given.user_id = excluded.user_id;
  if not found then raise 'CONFLICT'; end if;

  if v_room.host_user_id <> p_user_id then return 'audience'; end if;
  update public.live_rooms set host_admitted_at = now(), is_host_away = false where id = v_room.id;
  return 'host';
end;
$$;

-- A closed tab says no goodbye. Three heartbeats take 90 seconds.
create function private.sweep_live_viewers() returns void
language sql set search_path = '' as $$
  delete from public.live_room_viewers where last_seen_at < now() - interval '90 seconds';
  delete from private.live_room_uids using public.live_rooms as room where room.id = room_id and status = 'ended';
  -- A host on air has their pass renewed before its ten minutes are over.
  update public.live_rooms set is_host_away = true
  where status = 'live' and not is_host_away and host_admitted_at < now() - interval '11 minutes';
$$;

insert into private.jobs (name, every, function_name)
values ('sweep-live-viewers', '1 minute', 'private.sweep_live_viewers');
