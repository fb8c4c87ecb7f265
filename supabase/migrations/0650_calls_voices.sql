-- Who may have a text spoken in which voice.

-- The speech service's own voices that the app uses. Any other id is somebody's clone, current or replaced.
create table private.stock_voices (voice_id text primary key);

alter table private.stock_voices enable row level security;

insert into private.stock_voices (voice_id) values
  ('onwK4e9ZLuTAKqWW03F9'), ('pNInz6obpgDQGcFmaJgB'), ('pqHfZKP75CvOlQylNhV4'),
  ('XB0fDUnXU5powFXDhCwa'), ('EXAVITQu4vr4xnSDxMaL'), ('pFZP5JQG7iQjIQuC4Bku');

create function private.may_use_voice(p_user_id uuid, p_voice_id text) returns boolean
language sql stable set search_path = '' as $$
  select exists (select from private.stock_voices where voice_id = p_voice_id)
      or exists (select from public.users where user_id = p_user_id and voice_id = p_voice_id)
      -- The peer's voice in a running avatar call. A call that nobody ended does not lend it for ever.
      or exists (
        select from public.active_calls as call
        join public.users as speaker on speaker.user_id in (call.caller_id, call.callee_id)
        where (call.caller_id = p_user_id or call.callee_id = p_user_id) and speaker.voice_id = p_voice_id
          and call.call_type = 'avatar' and call.status = 'answered'
          and call.answered_at > now() - interval '12 hours'
      );
$$;
