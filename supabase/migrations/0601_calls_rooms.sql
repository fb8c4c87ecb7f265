-- Who may enter a call's media room and its subtitle channel.

-- A room is named after two numbers, so a call that was never ended must not admit a number's former owner.
create function private.is_in_call(p_user_id uuid, p_room text) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.active_calls as call
    join public.users as party on (party.user_id, party.zumi_number) in (
      (call.caller_id, call.caller_zumi_number), (call.callee_id, call.callee_zumi_number)
    )
    where call.channel_name = p_room and call.status in ('ringing', 'answered') and not private.has_rung_out(call)
      and party.user_id = p_user_id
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
