-- What the host and co-hosts say, phrase by phrase. Each listener's device translates and speaks it.

create table public.act_subtitles (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.act_sessions on delete cascade,
  speaker_zumi_number text,
  speaker_uid integer,
  speaker_name text,
  source_lang text not null check (length(source_lang) <= 16),
  source_text text not null check (length(source_text) <= 2000),
  voice_id text,
  created_at timestamptz not null default now()
);

create index on public.act_subtitles (session_id, created_at);

alter publication supabase_realtime add table public.act_subtitles;

alter table public.act_subtitles enable row level security;
-- Every phrase spends the listeners' budgets for translation and speech.
call private.limit_inserts('public.act_subtitles', 60, '1 minute');

grant select, insert (session_id, speaker_uid, source_lang, source_text) on public.act_subtitles to authenticated;

create policy "Participants read a session's subtitles" on public.act_subtitles
  for select to authenticated using (session_id in (select session_id from private.my_sessions));

create policy "The host and co-hosts of a live session speak" on public.act_subtitles
  for insert to authenticated
  with check (
    session_id in (select session_id from private.my_sessions where leads)
    and (select status from public.act_sessions where id = session_id) = 'live'
  );

create function private.sign_subtitle() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  select account.zumi_number, nullif(profile.display_name, ''), private.cloned_voice(user_id)
  into new.speaker_zumi_number, new.speaker_name, new.voice_id
  from public.users as account left join public.user_profiles as profile using (user_id)
  where user_id = auth.uid();

  perform private.lend_voice(auth.uid(), new.session_id, new.source_text);
  return new;
end;
$$;

create trigger sign_subtitle before insert on public.act_subtitles
  for each row when (current_user = 'authenticated') execute function private.sign_subtitle();

create or replace function private.hears_speaker(p_listener_id uuid, p_speaker_id uuid, p_place_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select private.hears_in_call(p_listener_id, p_speaker_id, p_place_id) or exists (
    select from private.act_seats as seat join public.act_sessions as session on session.id = seat.session_id
    where session.id = p_place_id and session.status in ('live', 'paused')
      and seat.user_id = p_listener_id and seat.held_until > now()
  );
$$;
