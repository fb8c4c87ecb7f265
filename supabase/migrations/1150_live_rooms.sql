-- A live room is one broadcast: its host inserts the row, and later ends or deletes it.

create table public.live_rooms (
  id uuid primary key default gen_random_uuid(),
  host_user_id uuid not null references auth.users on delete cascade,
  title text not null check (length(title) <= 60),
  host_language text not null default 'zh' check (length(host_language) <= 16),
  status text not null default 'live' check (status in ('live', 'ended')),
  -- The prefix keeps a room from naming the channel of a call, a meeting or another host.
  agora_channel text not null unique check (length(agora_channel) <= 64)
    check (agora_channel ~ ('^live_' || left(host_user_id::text, 8) || '_[0-9a-z]+$')),

  -- Written by the platform.
  started_at timestamptz not null default now(),
  ended_at timestamptz,
  recording_url text,
  viewer_count integer not null default 0,
  peak_viewers integer not null default 0,
  -- When the host last got a pass for the media channel, and whether it has run out. Many never end their room.
  host_admitted_at timestamptz not null default now(),
  is_host_away boolean not null default false
);

create index on public.live_rooms (host_user_id, status);
create index on public.live_rooms (is_host_away, started_at desc) where status = 'live';
create index on public.live_rooms (host_admitted_at) where status = 'live' and not is_host_away;

alter publication supabase_realtime add table public.live_rooms;

alter table public.live_rooms enable row level security;
-- Every new room reloads everybody's list.
call private.limit_inserts('public.live_rooms', 20, '1 hour', p_newcomers => 20);

grant select on public.live_rooms to anon, authenticated;
grant insert (host_user_id, title, host_language, status, viewer_count, agora_channel), update (status), delete
  on public.live_rooms to authenticated;

create policy "Everyone reads live rooms" on public.live_rooms
  for select to anon, authenticated using (true);

create policy "Users open an empty room of their own" on public.live_rooms
  for insert to authenticated
  with check (host_user_id = (select auth.uid()) and status = 'live' and viewer_count = 0);

create policy "The host ends a room, once" on public.live_rooms
  for update to authenticated
  using (host_user_id = (select auth.uid()) and status = 'live') with check (status = 'ended');

create policy "The host deletes a room" on public.live_rooms
  for delete to authenticated using (host_user_id = (select auth.uid()));

create function private.end_earlier_live_rooms() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform pg_advisory_xact_lock(hashtextextended('live-room:' || new.host_user_id, 0));
  update public.live_rooms set status = 'ended' where host_user_id = new.host_user_id and status = 'live';
  return new;
end;
$$;

create trigger end_earlier_rooms before insert on public.live_rooms
  for each row when (current_user = 'authenticated') execute function private.end_earlier_live_rooms();

create function private.stamp_live_room_end() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.ended_at := now();
  return new;
end;
$$;

create trigger stamp_end before update of status on public.live_rooms
  for each row when (old.status = 'live' and new.status = 'ended') execute function private.stamp_live_room_end();
