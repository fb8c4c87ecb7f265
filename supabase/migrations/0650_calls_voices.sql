-- Who may have a text spoken in which voice.

-- The speech service's own voices that the app uses. Any other id is somebody's clone, current or replaced.
create table private.stock_voices (voice_id text primary key);

alter table private.stock_voices enable row level security;

insert into private.stock_voices (voice_id) values
  ('onwK4e9ZLuTAKqWW03F9'), ('pNInz6obpgDQGcFmaJgB'), ('pqHfZKP75CvOlQylNhV4'),
  ('XB0fDUnXU5powFXDhCwa'), ('EXAVITQu4vr4xnSDxMaL'), ('pFZP5JQG7iQjIQuC4Bku');

-- What a voice's owner said a moment ago in a place (a call), and the server's translations of
-- it. A borrowed voice speaks nothing else. The words are private, so only digests are kept.
create table private.voice_lines (
  digest bytea not null,
  speaker_id uuid not null references public.users on delete cascade,
  place_id uuid not null,
  is_translation boolean not null,
  expires_at timestamptz not null,
  primary key (digest, speaker_id, place_id, is_translation)
);

create index on private.voice_lines (speaker_id);

alter table private.voice_lines enable row level security;

create function private.line_digest(p_text text) returns bytea
language sql immutable set search_path = '' as $$
  select sha256(convert_to(btrim(p_text, E' \t\r\n'), 'utf8'));
$$;

-- Only ever called for the speaker's own request.
create function private.lend_voice(p_speaker_id uuid, p_place_id uuid, p_text text) returns void
language sql set search_path = '' as $$
  insert into private.voice_lines
  values (private.line_digest(p_text), p_speaker_id, p_place_id, false, now() + interval '5 minutes')
  on conflict on constraint voice_lines_pkey do update set expires_at = excluded.expires_at;
$$;

-- Whoever asked for the translation. One of a translation does not count: a chain could drift anywhere.
create function private.lend_voice_to_translation(p_text text, p_translated text) returns void
language sql set search_path = '' as $$
  insert into private.voice_lines
  select private.line_digest(p_translated), speaker_id, place_id, true, expires_at
  from private.voice_lines
  where digest = private.line_digest(p_text) and not is_translation and expires_at > now()
  on conflict on constraint voice_lines_pkey do update set expires_at = excluded.expires_at;
$$;

create function private.purge_voice_lines() returns void
language sql set search_path = '' as $$
  delete from private.voice_lines where expires_at <= now();
$$;

insert into private.jobs (name, every, function_name)
values ('purge-voice-lines', '1 hour', 'private.purge_voice_lines');

-- Whether the listener is, right now, in a call where the speaker's voice is lent.
create function private.hears_speaker(p_listener_id uuid, p_speaker_id uuid, p_call_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.active_calls
    where id = p_call_id and call_type = 'avatar' and status = 'answered'
      and (p_listener_id, p_speaker_id) in ((caller_id, callee_id), (callee_id, caller_id))
  );
$$;

-- The user's cloned voice. Whoever took the account by quiz must not speak with it.
create function private.cloned_voice(p_user_id uuid) returns text
language sql stable set search_path = '' as $$
  select voice_id from public.users where user_id = p_user_id and private.held_since(p_user_id) is null;
$$;

-- Without a text, no voice is borrowed.
create function private.may_use_voice(p_user_id uuid, p_voice_id text, p_text text) returns boolean
language sql stable set search_path = '' as $$
  select exists (select from private.stock_voices where voice_id = p_voice_id)
      or private.cloned_voice(p_user_id) = p_voice_id
      or exists (
        select from private.voice_lines as line
        where line.digest = private.line_digest(p_text) and line.expires_at > now()
          and private.cloned_voice(line.speaker_id) = p_voice_id
          and private.hears_speaker(p_user_id, line.speaker_id, line.place_id)
      );
$$;

-- In which language and voice each party of a translated call speaks, for as long as it rings or lasts. Anyone can ring,
-- so the other party is not described before the answer.
create function public.call_speakers(p_call_id uuid) returns table (
  user_id uuid, language text, gender text, voice_id text
)
language sql stable security definer set search_path = '' as $$
  select account.user_id, profile.language, profile.gender, private.cloned_voice(account.user_id)
  from public.active_calls as call
  join public.users as account on account.user_id in (call.caller_id, call.callee_id)
  join public.user_profiles as profile on profile.user_id = account.user_id
  where call.id = p_call_id and (select auth.uid()) in (call.caller_id, call.callee_id)
    and call.call_type <> 'normal' and call.status in ('ringing', 'answered') and not private.has_rung_out(call)
    and (call.status = 'answered' or account.user_id = (select auth.uid()));
$$;

grant execute on function public.call_speakers to authenticated;
