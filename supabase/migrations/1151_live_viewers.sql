-- Who is watching a live room, and who may enter its media channel.

create table public.live_room_viewers (
  room_id uuid not null references public.live_rooms on delete cascade,
  viewer_id uuid not null references auth.users on delete cascade,
  last_seen_at timestamptz not null default now(),
  primary key (room_id, viewer_id)
);

create index on public.live_room_viewers (viewer_id);

alter table public.live_room_viewers enable row level security;
-- Every arrival writes the room, which reaches its pages and reloads everybody's list.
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

create function private.count_live_viewer() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_change integer := case tg_op when 'INSERT' then 1 else -1 end;
begin
  update public.live_rooms
  set viewer_count = viewer_count + v_change, peak_viewers = greatest(peak_viewers, viewer_count + v_change)
  where id = coalesce(new.room_id, old.room_id);
  return null;
end;
$$;

-- A heartbeat is an update, so it neither writes the room nor reaches the other pages.
create trigger count_viewer after insert or delete on public.live_room_viewers
  for each row execute function private.count_live_viewer();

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

  return case v_room.host_user_id when p_user_id then 'host' else 'audience' end;
end;
$$;

-- A closed tab says no goodbye. Three heartbeats take 90 seconds.
create function private.sweep_live_viewers() returns void
language sql set search_path = '' as $$
  delete from public.live_room_viewers where last_seen_at < now() - interval '90 seconds';
  delete from private.live_room_uids using public.live_rooms as room where room.id = room_id and status = 'ended';
$$;

insert into private.jobs (name, every, function_name)
values ('sweep-live-viewers', '1 minute', 'private.sweep_live_viewers');
