-- Who may enter a call's media room and its subtitle channel, which are named after its id. Two calls of one pair, such as
-- when it is moved to another device, are two rooms. The caller waits there, perhaps with the camera on, and nobody watches
-- them without having answered.

create index on public.active_calls ((id::text)) where status in ('ringing', 'answered');

create function private.is_in_call(p_user_id uuid, p_room text) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.active_calls as call
    where call.id::text = p_room and call.status in ('ringing', 'answered') and not private.has_rung_out(call)
      and (p_user_id = call.caller_id or p_user_id = call.callee_id and call.status = 'answered')
  );
$$;

-- It runs under the row rules, so a client learns only of calls that it can read anyway.
grant execute on function private.is_in_call to authenticated;

create policy "A call's parties read its subtitles" on realtime.messages
  for select to authenticated
  using (
    extension = 'broadcast'
    and private.is_in_call((select auth.uid()), substring((select realtime.topic()) from '^subs_(.+)$'))
  );

create policy "A call's parties send its subtitles" on realtime.messages
  for insert to authenticated
  with check (
    extension = 'broadcast'
    and private.is_in_call((select auth.uid()), substring((select realtime.topic()) from '^subs_(.+)$'))
  );
