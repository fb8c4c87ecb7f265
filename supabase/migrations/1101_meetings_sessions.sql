-- Meetings, classes and the like. A session's id admits whoever holds it, so the table lists a session only
-- to those who belong to it, and everyone else must name it.

create type public.act_session_status as enum ('draft', 'scheduled', 'live', 'paused', 'ended', 'cancelled');
create type public.act_session_type as enum ('meeting', 'livestream', 'competition', 'education');
create type public.act_role as enum ('host', 'co_host', 'audience');

create table public.act_sessions (
  id uuid primary key default gen_random_uuid(),
  host_id uuid not null references public.users on delete cascade,
  host_zumi_number text not null,
  title text not null,
  status public.act_session_status not null default 'scheduled',
  session_type public.act_session_type not null default 'meeting',
  session_mode text not null default 'discussion',
  scheduled_at timestamptz not null,
  scheduled_duration_min integer,
  end_at timestamptz,
  max_audience integer not null default 100,
  meeting_number text not null unique check (meeting_number ~ '^[0-9]{9}$'),
  -- Every member reads it and passes it on, so it cannot be a digest.
  meeting_password text not null check (meeting_password ~ '^[0-9]{4}$'),
  vendor_room_id text,
  vendor_audio_video text not null default 'RTC',
  translation_enabled boolean not null default false,
  host_translation_funded boolean not null default false,
  knowledge_base_id uuid references public.act_knowledge_bases on delete set null,
  created_at timestamptz not null default now()
);

create index on public.act_sessions (host_id);
-- A hub lists what is still open, however long its host's history.
create index on public.act_sessions (host_id, scheduled_at) where end_at is null;
create index on public.act_sessions (knowledge_base_id) where knowledge_base_id is not null;

-- The host, and every member who has ever been in the room. An operator appoints a co-host by the role.
create table public.act_participants (
  session_id uuid not null references public.act_sessions on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  role public.act_role not null default 'audience',
  joined_at timestamptz not null default now(),
  primary key (session_id, user_id)
);

create index on public.act_participants (user_id);

create table public.act_invitations (
  session_id uuid not null references public.act_sessions on delete cascade,
  invitee_id uuid not null references public.users on delete cascade,
  created_at timestamptz not null default now(),
  primary key (session_id, invitee_id)
);

create index on public.act_invitations (invitee_id);

alter publication supabase_realtime add table public.act_sessions;

alter table public.act_sessions enable row level security;
alter table public.act_participants enable row level security;
alter table public.act_invitations enable row level security;

grant select, update (translation_enabled) on public.act_sessions to authenticated;
grant select on public.act_participants, public.act_invitations to authenticated;

create policy "Participants read their own part" on public.act_participants
  for select to authenticated using (user_id = (select auth.uid()));

create policy "Invitees read their invitations" on public.act_invitations
  for select to authenticated using (invitee_id = (select auth.uid()));

-- For the row rules: the caller's sessions, and whether they lead each as its host or a co-host.
create view private.my_sessions with (security_invoker) as
select session_id, role <> 'audience' as leads from public.act_participants where user_id = (select auth.uid());

grant select on private.my_sessions to authenticated;

create policy "The host, participants and invitees read a session" on public.act_sessions
  for select to authenticated
  using (
    host_id = (select auth.uid())
    or id in (select session_id from private.my_sessions)
    or id in (select session_id from public.act_invitations where invitee_id = (select auth.uid()))
  );

create policy "The host and co-hosts update a session" on public.act_sessions
  for update to authenticated using (id in (select session_id from private.my_sessions where leads));

create function private.close_session() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.end_at := coalesce(old.end_at, now());
  return new;
end;
$$;

create trigger close_session before update of status, end_at on public.act_sessions
  for each row when (new.status in ('ended', 'cancelled')) execute function private.close_session();

create function private.enrol_host() returns trigger
language plpgsql set search_path = '' as $$
begin
  insert into public.act_participants values (new.id, new.host_id, 'host');
  return null;
end;
$$;

create trigger enrol_host after insert on public.act_sessions for each row execute function private.enrol_host();

create trigger renumber_host after update of zumi_number on public.users
  for each row execute function private.renumber('public.act_sessions', 'host_zumi_number', 'host_id');

-- An old invitation leads nobody whom the host has blocked to the host's new number.
create function public.activity_session(p_id uuid) returns setof public.act_sessions
language sql stable security definer set search_path = '' as $$
  select shown.* from public.act_sessions as session, lateral jsonb_populate_record(
    session, case when private.has_blocked(host_id, auth.uid()) then '{"host_zumi_number": ""}' else '{}' end::jsonb
  ) as shown
  where session.id = p_id and auth.uid() is not null and auth.jwt() ->> 'is_anonymous' is distinct from 'true';
$$;

grant execute on function public.activity_session to authenticated;

-- The session, locked, for someone who has one of the roles in it.
create function private.session_of(p_user_id uuid, p_session_id uuid, variadic p_roles public.act_role[])
returns public.act_sessions
language plpgsql set search_path = '' as $$
declare
  session public.act_sessions;
begin
  perform from public.act_participants where session_id = p_session_id and user_id = p_user_id and role = any (p_roles);
  if not found then raise 'FORBIDDEN'; end if;
  select * into session from public.act_sessions where id = p_session_id for no key update;
  return session;
end;
$$;

-- Nobody can guess it.
create function private.new_media_room() returns text
language sql volatile set search_path = '' as $$
  select 'act_' || replace(gen_random_uuid()::text, '-', '');
$$;

-- Gives the name of the media room.
create function private.start_session(p_host_id uuid, p_session_id uuid) returns text
language plpgsql set search_path = '' as $$
declare
  session public.act_sessions := private.session_of(p_host_id, p_session_id, 'host');
  room text := coalesce(session.vendor_room_id, private.new_media_room());
begin
  if session.status in ('ended', 'cancelled') then raise 'SESSION_NOT_AVAILABLE'; end if;
  update public.act_sessions set status = 'live', vendor_room_id = room where id = session.id and status <> 'live';
  return room;
end;
$$;

-- What never began is called off. A host who has only tried it out keeps the plan; whoever has come meanwhile stays in the
-- room. Who wants to call off a plan, which has begun on another device since, does not end it for those who are in it.
create function private.end_session(
  p_host_id uuid, p_session_id uuid, p_keeps_plan boolean default false, p_is_plan boolean default false
) returns void
language plpgsql set search_path = '' as $$
declare
  session public.act_sessions := private.session_of(p_host_id, p_session_id, 'host');
begin
  if p_is_plan and session.status in ('live', 'paused') then raise 'already_begun'; end if;
  if not p_keeps_plan then
    update public.act_sessions
    set status = case when status in ('draft', 'scheduled') then 'cancelled'::public.act_session_status else 'ended' end
    where id = p_session_id and status not in ('ended', 'cancelled');
  elsif not exists (
    select from private.act_seats
    where session_id = p_session_id and user_id is distinct from p_host_id and held_until > now()
  ) then
    update public.act_sessions set status = 'scheduled' where id = p_session_id and status = 'live';
  end if;
end;
$$;

-- Gives the session's id or a refusal's code. It does not raise, which would take the count back.
create function private.resolve_meeting_number(
  p_number text, p_password text, p_user_id uuid, p_address text, out session_id uuid, out refusal text
)
language plpgsql set search_path = '' as $$
declare
  period constant interval := '1 hour';
  at_number constant text := 'meeting-guess:at:' || p_number;
  limits jsonb := case when p_user_id is null then '{}' else jsonb_build_object('meeting-guess:by:' || p_user_id, 10) end;
  counted jsonb;
  session public.act_sessions;
  is_expected boolean;
begin
  select * into session from public.act_sessions where meeting_number = p_number;
  is_expected :=
    exists (select from public.act_participants as part where part.session_id = session.id and user_id = p_user_id)
    or exists (select from public.act_invitations as card where card.session_id = session.id and invitee_id = p_user_id);
  -- Neither do their neighbours' guesses keep them out.
  if not is_expected then limits := limits || private.network_limits('meeting-guess', p_address, 50); end if;
  counted := limits || case when session.id is null then '{}' else jsonb_build_object(at_number, 25) end;

  -- Counted before the comparison, so that guesses sent at once cannot overtake the count.
  if not private.count_within(counted, period, 1) then
    -- Strangers can use up a number's tries. Its own people still get in, and any other neighbourhood has one try.
    counted := limits || case when is_expected then '{}' else private.last_try(at_number, p_address) end;
    if not private.count_within(counted, period, 1) then
      refusal := 'RATE_LIMITED';
      return;
    end if;
  end if;

  if session.id is null then
    refusal := 'NOT_FOUND';
  elsif session.meeting_password <> p_password then
    refusal := 'WRONG_PASSWORD';
  else
    perform private.uncount(counted, 1);
    if session.status in ('ended', 'cancelled') then refusal := 'SESSION_NOT_AVAILABLE';
    else session_id := session.id;
    end if;
  end if;
end;
$$;

create function private.add_session_knowledge(
  p_host_id uuid, p_session_id uuid, p_source text, p_label text, p_chunks text[]
) returns void
language plpgsql set search_path = '' as $$
declare
  session public.act_sessions := private.session_of(p_host_id, p_session_id, 'host');
  base_id uuid := private.add_knowledge(p_host_id, session.knowledge_base_id, p_source, p_label, p_chunks);
begin
  update public.act_sessions set knowledge_base_id = base_id where id = session.id and knowledge_base_id is null;
end;
$$;
