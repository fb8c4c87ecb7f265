-- What the host and co-hosts say, phrase by phrase. A server function stores each at once, and then has it translated once
-- for every language in the room, so that a class of two hundred costs no more than one of ten.

create table public.act_subtitles (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.act_sessions on delete cascade,
  speaker_zumi_number text,
  speaker_uid integer,
  speaker_name text,
  source_lang text not null,
  source_text text not null,
  -- By the listeners' languages: the text, and the address at which the speaker's voice says it, if it is cloned. Empty
  -- where that failed, and missing while it is under way.
  translations jsonb not null default '{}',
  voices jsonb,
  -- Today's allowance of the room is used up.
  is_exhausted boolean not null default false,
  created_at timestamptz not null default now()
);

create index on public.act_subtitles (session_id, created_at);
create index on public.act_subtitles (created_at);

alter publication supabase_realtime add table public.act_subtitles;

alter table public.act_subtitles enable row level security;

grant select on public.act_subtitles to authenticated;

create function private.my_seated_session_ids() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select session_id from private.act_seats where user_id = (select auth.uid()) and held_until > now();
$$;

grant execute on function private.my_seated_session_ids to authenticated;

-- The change feed brings each phrase to the room. Nobody reads up on what was said before they came or after they left.
create policy "Whoever is in the room hears what is said" on public.act_subtitles
  for select to authenticated
  using (
    session_id in (select private.my_seated_session_ids()) and created_at > now() - interval '1 minute'
  );

-- Only the server writes it, and nobody lists it.
insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values ('meeting-voices', 'meeting-voices', true, 5 * 1024 * 1024, '{audio/mpeg}');

-- For the host or a co-host who speaks: their cloned voice, and the languages of the members who listen, the most spoken
-- first.
create function private.listeners_to(p_speaker_id uuid, p_session_id uuid, out voice_id text, out languages text[])
language plpgsql set search_path = '' as $$
declare
  most_languages constant integer := 10;
begin
  if (private.session_of(p_speaker_id, p_session_id, 'host', 'co_host')).status <> 'live' then
    raise 'SESSION_NOT_AVAILABLE';
  end if;
  voice_id := private.cloned_voice(p_speaker_id);
  languages := array(
    select language from private.act_seats
    where session_id = p_session_id and user_id <> p_speaker_id and held_until > now() and language is not null
    group by language order by count(*) desc, language limit most_languages
  );
end;
$$;

-- Nobody reads a phrase a minute later, so it goes then, and its voices' files with it. So do those that no row ever named,
-- because they were made too late.
create function private.forget_subtitles() returns void
language plpgsql set search_path = '' as $$
begin
  delete from public.act_subtitles where created_at < now() - interval '10 minutes';

  insert into private.file_uses
  select bucket_id, name, 0 from storage.objects
  where bucket_id = 'meeting-voices' and created_at < now() - interval '10 minutes'
  on conflict do nothing;
end;
$$;

insert into private.jobs (name, every, function_name)
values ('forget-subtitles', '1 minute', 'private.forget_subtitles');
