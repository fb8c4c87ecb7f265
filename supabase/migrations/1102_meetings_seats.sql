-- The media service cannot say who is in a room, so every device in one holds a seat and keeps renewing it.
-- A seat that is not held keeps its row: its owner comes back under the same uid.

create table private.act_seats (
  -- Known only to the holder. For a guest it is the one proof of who they are.
  key uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.act_sessions on delete cascade,
  uid integer generated always as identity (start 1001 cycle),
  user_id uuid references public.users on delete cascade,
  guest_nickname text,
  held_until timestamptz not null default '-infinity',
  unique (session_id, user_id)
);

create index on private.act_seats (user_id);

alter table private.act_seats enable row level security;

-- The caller holds the session's lock.
create function private.count_audience(p_session_id uuid) returns integer
language plpgsql set search_path = '' as $$
declare
  seated integer := (select count(*) from private.act_seats where session_id = p_session_id and held_until > now());
begin
  update public.act_sessions set current_audience = seated
  where id = p_session_id and current_audience <> seated and status in ('live', 'paused');
  return seated;
end;
$$;

-- Holds a seat for a further while. One that has lapsed must find room again.
create function public.renew_activity_seat(p_seat_key uuid) returns void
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
  update private.act_seats set held_until = now() + interval '90 seconds' where key = p_seat_key;
  if seat.held_until > now() then return; end if;

  if private.count_audience(session.id) > session.max_audience and seat.user_id is distinct from session.host_id then
    raise 'CAPACITY_EXCEEDED';
  end if;
end;
$$;

create function public.leave_activity_seat(p_seat_key uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  session uuid := (select session_id from private.act_seats where key = p_seat_key);
begin
  perform from public.act_sessions where id = session for no key update;
  update private.act_seats set held_until = '-infinity' where key = p_seat_key;
  perform private.count_audience(session);
end;
$$;

grant execute on function public.renew_activity_seat, public.leave_activity_seat to anon, authenticated;

-- Seats a member, or without a user a guest. With the key of their seat, someone in the room asks anew.
create function private.take_seat(p_session_id uuid, p_user_id uuid, p_seat_key uuid, p_nickname text, p_address text)
returns table (seat_key uuid, uid integer, role public.act_role, vendor_room_id text)
language plpgsql set search_path = '' as $$
declare
  session public.act_sessions;
  seat private.act_seats;
begin
  select * into session from public.act_sessions where id = p_session_id for no key update;
  if not found then raise 'NOT_FOUND'; end if;
  perform private.refuse_if_blocked(p_user_id, session.host_id);

  select * into seat from private.act_seats
  where session_id = session.id and (user_id = p_user_id or p_user_id is null and user_id is null and key = p_seat_key);

  -- A pause keeps those who are in the room, and lets nobody else in.
  if session.status <> 'live' and (session.status = 'paused' and seat.held_until > now()) is not true then
    raise 'SESSION_NOT_AVAILABLE';
  end if;

  if seat.key is null then
    if p_user_id is not null then
      insert into public.act_participants values (session.id, p_user_id) on conflict do nothing;
    elsif private.count_call('guest-seats:' || p_address, '1 hour') > 30 then
      raise 'RATE_LIMITED';
    end if;
    insert into private.act_seats (session_id, user_id, guest_nickname)
    values (session.id, p_user_id, p_nickname) returning * into seat;
  end if;
  perform public.renew_activity_seat(seat.key);

  return query select seat.key, seat.uid, coalesce(
    (select part.role from public.act_participants as part where session_id = session.id and user_id = p_user_id),
    'audience'
  ), session.vendor_room_id;
end;
$$;

-- A block is how a host puts somebody out, who then neither reads on nor renews their seat.
create function private.put_blocked_user_out() returns trigger
language plpgsql set search_path = '' as $$
declare
  session uuid;
begin
  for session in
    select id from public.act_sessions where host_id = new.blocker_user_id and end_at is null for no key update
  loop
    delete from private.act_seats where session_id = session and user_id = new.blocked_user_id;
    delete from public.act_participants where session_id = session and user_id = new.blocked_user_id;
    delete from public.act_invitations where session_id = session and invitee_id = new.blocked_user_id;
    perform private.count_audience(session);
  end loop;
  return null;
end;
$$;

create trigger put_blocked_user_out after insert on public.user_blocks
  for each row execute function private.put_blocked_user_out();

-- Takes lapsed seats out of the head counts, and drops the seats of sessions that are over.
create function private.sweep_seats() returns void
language plpgsql set search_path = '' as $$
declare
  session uuid;
begin
  delete from private.act_seats as seat using public.act_sessions
  where act_sessions.id = seat.session_id and status in ('ended', 'cancelled');

  for session in
    select id from public.act_sessions
    where current_audience > 0 and id in (select session_id from private.act_seats where held_until <= now())
    for no key update skip locked
  loop
    perform private.count_audience(session);
  end loop;
end;
$$;

insert into private.jobs (name, every, function_name) values ('sweep-seats', '1 minute', 'private.sweep_seats');
