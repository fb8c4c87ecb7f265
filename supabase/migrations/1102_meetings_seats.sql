-- The media service cannot say who is in a room, so every device in one holds a seat and keeps renewing it.
-- A seat that is not held keeps its row until the session is over: its device comes back under the same uid, and
-- it tells from which home, or from which office, its owner came.

create table private.act_seats (
  -- Chosen by the device and known only to it. For a guest it is the one proof of who they are.
  key uuid primary key,
  session_id uuid not null references public.act_sessions on delete cascade,
  uid integer generated always as identity (start 1001 cycle),
  -- Null for a guest.
  user_id uuid references public.users on delete cascade,
  -- As they came in: it is a part of the account that the media room knows them by, until they leave.
  name text not null,
  home text not null,
  -- Into which the device has what is said translated, as a locale such as "en-US".
  language text check (language ~ '^[a-z]{2,3}(-[A-Za-z0-9]{2,4}){0,2}$'),
  held_until timestamptz not null default '-infinity',
  -- A guest has no account to block.
  is_put_out boolean not null default false
);

create index on private.act_seats (session_id, user_id);
create index on private.act_seats (user_id);

alter table private.act_seats enable row level security;

-- The computed column `act_sessions.current_audience`. Stored, each arrival would be told to everyone in the room.
create function public.current_audience(public.act_sessions) returns integer
language sql stable security definer set search_path = '' as $$
  select count(*)::integer from private.act_seats
  where session_id = $1.id and held_until > now() and $1.status in ('live', 'paused');
$$;

grant execute on function public.current_audience(public.act_sessions) to anon, authenticated;

-- The host may have a new number since the session was over, and need not be found by it.
create function public.activity_session_for_guest(p_id uuid)
returns table (
  id uuid, title text, host_zumi_number text, status public.act_session_status, vendor_room_id text,
  max_audience integer, current_audience integer, scheduled_at timestamptz, translation_enabled boolean
)
language sql stable security definer set search_path = '' as $$
  select
    id, title, case when status in ('ended', 'cancelled') then '' else host_zumi_number end, status, vendor_room_id,
    max_audience, public.current_audience(session), scheduled_at, translation_enabled
  from public.act_sessions as session where id = p_id;
$$;

grant execute on function public.activity_session_for_guest to anon, authenticated;

-- Whom the host has put out has no seat, nor has a guest from a home or an office where a member who was put out has been.
create function private.refuse_if_put_out(p_host_id uuid, p_seat private.act_seats) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.refuse_if_blocked(p_seat.user_id, p_host_id);
  if p_seat.is_put_out or p_seat.user_id is null and exists (
    select from private.act_seats as seat
    where session_id = p_seat.session_id and home = p_seat.home and private.has_blocked(p_host_id, user_id)
  ) then
    raise 'NO_GUEST_SEAT';
  end if;
end;
$$;

-- Finds room for a seat that was not held until now. The caller holds the session's lock.
create function private.find_room(p_session public.act_sessions, p_seat private.act_seats) returns void
language plpgsql set search_path = '' as $$
declare
  -- A class may come from one school, but fills no room alone.
  guests_per_home constant integer := greatest(5, p_session.max_audience / 2);
begin
  if exists (
    select from private.act_seats
    where session_id = p_session.id and user_id = p_seat.user_id and key <> p_seat.key and held_until > now()
  ) then
    raise 'JOINED_ELSEWHERE';
  end if;

  if p_seat.user_id is null and guests_per_home < (
    select count(*) from private.act_seats
    where session_id = p_session.id and user_id is null and home = p_seat.home and held_until > now()
  ) then
    raise 'NO_GUEST_SEAT';
  end if;

  if public.current_audience(p_session) <= p_session.max_audience or p_seat.user_id = p_session.host_id then
    return;
  end if;

  -- Anyone with the link can be a guest, so in a full room the newest of them makes way for a member.
  update private.act_seats set held_until = '-infinity'
  where p_seat.user_id is not null and key = (
    select key from private.act_seats
    where session_id = p_session.id and user_id is null and held_until > now()
    order by uid desc limit 1
  );
  if not found then raise 'CAPACITY_EXCEEDED'; end if;
end;
$$;

-- Holds a seat for a further while. One that has lapsed, or made way for another, must find room again.
create function public.renew_activity_seat(p_seat_key uuid, p_language text default null) returns void
language plpgsql security definer set search_path = '' as $$
declare
  seat private.act_seats;
  session public.act_sessions;
begin
  select * into session from public.act_sessions
  where id = (select session_id from private.act_seats where key = p_seat_key) and status in ('live', 'paused')
  for no key update;
  if not found then raise 'SESSION_NOT_AVAILABLE'; end if;

  select * into seat from private.act_seats where key = p_seat_key;
  perform private.refuse_if_put_out(session.host_id, seat);
  update private.act_seats set held_until = now() + interval '90 seconds', language = coalesce(p_language, language)
  where key = p_seat_key;
  if seat.held_until <= now() then perform private.find_room(session, seat); end if;
end;
$$;

create function public.leave_activity_seat(p_seat_key uuid) returns void
language sql security definer set search_path = '' as $$
  update private.act_seats set held_until = least(held_until, now()) where key = p_seat_key;
$$;

grant execute on function public.renew_activity_seat, public.leave_activity_seat to anon, authenticated;

-- Seats a member, or without a user a guest. Their device chooses the key, and goes on in the same seat when it
-- sends that again. Gives no row to someone whom the host has blocked: raising would take back the note of their
-- address.
create function private.take_seat(
  p_session_id uuid, p_user_id uuid, p_nickname text, p_address text, p_key uuid, p_takes_over boolean,
  p_language text default null
)
returns table (uid integer, person integer, name text, role public.act_role, vendor_room_id text, present integer)
language plpgsql set search_path = '' as $$
declare
  session public.act_sessions;
  seat private.act_seats;
  own_name text;
begin
  select * into session from public.act_sessions where id = p_session_id for no key update;
  if not found then raise 'NOT_FOUND'; end if;

  own_name := coalesce((private.look_to_all(p_user_id, array(
    select user_id from public.act_participants where session_id = session.id
    union all
    select invitee_id from public.act_invitations where session_id = session.id
  ) || session.host_id)).display_name, case when not private.is_platform_name(p_nickname) then p_nickname end, '');

  select * into seat from private.act_seats
  where key = p_key and session_id = session.id and user_id is not distinct from p_user_id;
  if not found then
    if not private.count_within(private.caller_limits('activity-seats', p_user_id, p_address, 30), '1 hour', 1) then
      raise 'RATE_LIMITED';
    end if;
    insert into private.act_seats (key, session_id, user_id, name, home)
    values (p_key, session.id, p_user_id, own_name, private.home_of(p_address))
    on conflict (key) do nothing returning * into seat;
    if not found then raise 'FORBIDDEN'; end if;
    -- A guest who was put out has no second seat. Their classmates keep those that they have.
    if p_user_id is null and exists (
      select from private.act_seats where session_id = session.id and home = seat.home and is_put_out
    ) then
      raise 'NO_GUEST_SEAT';
    end if;
  elsif seat.held_until <= now() then
    update private.act_seats set name = own_name where key = p_key returning * into seat;
  end if;
  if private.has_blocked(session.host_id, p_user_id) then return; end if;

  -- A pause keeps those who are in the room, and lets nobody else in.
  if session.status <> 'live' and not (session.status = 'paused' and exists (
    select from private.act_seats where session_id = session.id and (key = p_key or user_id = p_user_id) and held_until > now()
  )) then
    raise 'SESSION_NOT_AVAILABLE';
  end if;

  if p_takes_over then
    update private.act_seats set held_until = '-infinity'
    where session_id = session.id and user_id = p_user_id and key <> p_key;
  end if;
  if p_user_id is not null then
    insert into public.act_participants values (session.id, p_user_id) on conflict do nothing;
  end if;
  perform public.renew_activity_seat(p_key, p_language);

  return query select
    seat.uid,
    -- Their first seat stands for them, since strangers do not learn each other's ids.
    (select min(own.uid) from private.act_seats as own where session_id = session.id and user_id = p_user_id),
    seat.name,
    coalesce(
      (select part.role from public.act_participants as part where session_id = session.id and user_id = p_user_id),
      'audience'
    ),
    session.vendor_room_id,
    public.current_audience(session);
end;
$$;

-- Whoever is put out cannot renew their seat. Their token still opens the media room for minutes, so the others go over to
-- a new one.
create function private.change_media_room(p_session_id uuid) returns void
language sql set search_path = '' as $$
  update public.act_sessions set vendor_room_id = private.new_media_room()
  where id = p_session_id and vendor_room_id is not null;
$$;

-- Gives whether the caller hosts the session and the seat is a guest's.
create function private.put_guest_out(p_host_id uuid, p_session_id uuid, p_uid integer, p_is_out boolean) returns boolean
language plpgsql set search_path = '' as $$
begin
  perform from public.act_sessions where id = p_session_id and host_id = p_host_id for no key update;
  if not found then return false; end if;

  update private.act_seats
  set is_put_out = p_is_out, held_until = case when p_is_out then '-infinity' else held_until end
  where session_id = p_session_id and uid = p_uid and user_id is null;
  if not found then return false; end if;
  if p_is_out then perform private.change_media_room(p_session_id); end if;
  return true;
end;
$$;

-- A block is how a host puts a member out, who then reads on no longer either.
create function private.put_blocked_user_out() returns trigger
language plpgsql set search_path = '' as $$
declare
  session uuid;
begin
  for session in
    select id from public.act_sessions where host_id = new.blocker_user_id and end_at is null for no key update
  loop
    update private.act_seats set held_until = '-infinity' where session_id = session and user_id = new.blocked_user_id;
    if found then perform private.change_media_room(session); end if;
  end loop;

  -- Also of past sessions, which name the host by the number of today.
  delete from public.act_participants as part using public.act_sessions as session
  where session.id = session_id and host_id = new.blocker_user_id and user_id = new.blocked_user_id;
  delete from public.act_invitations using public.act_sessions as session
  where session.id = session_id and host_id = new.blocker_user_id and invitee_id = new.blocked_user_id;
  return null;
end;
$$;

create trigger put_blocked_user_out after insert on public.user_blocks
  for each row execute function private.put_blocked_user_out();

-- Drops the seats of sessions that are over.
create function private.sweep_seats() returns void
language sql set search_path = '' as $$
  delete from private.act_seats as seat using public.act_sessions
  where act_sessions.id = seat.session_id and status in ('ended', 'cancelled');
$$;

insert into private.jobs (name, every, function_name) values ('sweep-seats', '1 minute', 'private.sweep_seats');

-- Ends those of the caller's sessions that they have forgotten, and gives their ids: long past the planned start, and
-- the booked length of one that has begun, with nobody in the room for as long.
create function public.end_forgotten_sessions() returns setof uuid
language plpgsql security definer set search_path = '' as $$
declare
  grace constant interval := '2 hours';
begin
  -- Whoever takes a seat holds this lock.
  perform from public.act_sessions where host_id = auth.uid() and end_at is null for no key update;

  return query update public.act_sessions as session set status = 'ended'
  where host_id = auth.uid() and end_at is null and status in ('scheduled', 'live', 'paused')
    and scheduled_at < now() - grace
    and (status = 'scheduled' or scheduled_at < now() - make_interval(mins => coalesce(scheduled_duration_min, 0)))
    and not exists (
      select from private.act_seats where session_id = session.id and held_until > now() - grace
    )
  returning id;
end;
$$;

grant execute on function public.end_forgotten_sessions to authenticated;
