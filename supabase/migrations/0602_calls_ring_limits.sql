-- How often a phone can be made to ring, and for how long.

-- Whatever begins or bars a call between the two takes turns.
create function private.lock_pair(p_user_id uuid, p_other_id uuid) returns void
language sql set search_path = '' as $$
  select pg_advisory_xact_lock(
    hashtextextended('pair:' || least(p_user_id, p_other_id) || greatest(p_user_id, p_other_id), 0)
  );
$$;

-- Two people may call each other at the same moment. Whoever comes second learns of the first one's ring and answers
-- it. Not unasked, though, if it lends out their voice: they must read that first.
create function private.refuse_crossed_ring(p_caller_id uuid, p_callee_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_ring public.active_calls;
begin
  perform private.lock_pair(p_caller_id, p_callee_id);
  select * into v_ring from public.active_calls
  where (caller_id, callee_id) = (p_callee_id, p_caller_id) and status = 'ringing';

  if private.has_rung_out(v_ring) then
    update public.active_calls set status = 'missed', ended_at = now() where id = v_ring.id;
  elsif v_ring.id is not null then
    raise 'rings_you' using detail = case v_ring.call_type when 'avatar' then '' else v_ring.id::text end;
  end if;
end;
$$;

-- Whom somebody has never rung or answered. Among strangers are also those whose rings they have refused.
create function private.rings_as_stranger(p_caller_id uuid, p_callee_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select not exists (
    select from public.active_calls
    where (caller_id, callee_id) = (p_callee_id, p_caller_id)
      or (caller_id, callee_id) = (p_caller_id, p_callee_id) and answered_at is not null
  );
$$;

-- Accounts are free, so all strangers share one allowance a minute, and the new accounts of one network one a day.
create function private.limit_strangers_rings(p_caller_id uuid, p_callee_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  if private.count_call('strangers-rings:' || p_callee_id, '1 minute') > 10 then
    raise 'too_many_rings';
  elsif (
    select count(*) >= 5 from public.active_calls
    where (caller_id, callee_id) = (p_caller_id, p_callee_id) and created_at > now() - interval '1 day'
  ) or not private.count_within(
    private.newcomers_limits('strangers-rings:' || p_callee_id, p_caller_id, private.caller_address(), 20), '1 day', 1)
  then
    raise 'enough_rings_today';
  end if;
end;
$$;

create function private.limit_rings() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_callee_id constant uuid := (select user_id from public.users where zumi_number = new.callee_zumi_number);
begin
  perform pg_advisory_xact_lock(hashtextextended('ring:' || new.caller_id, 0));
  -- Nobody learns who rings somebody else.
  if new.caller_id = (select auth.uid()) then
    perform private.refuse_crossed_ring(new.caller_id, v_callee_id);
  end if;

  -- A call that was answered was welcome, and does not count.
  if (
    select count(*) >= 20 or count(*) filter (where callee_zumi_number = new.callee_zumi_number) >= 5
    from public.active_calls
    where caller_id = new.caller_id and answered_at is null and created_at > now() - interval '1 minute'
  ) then
    raise 'too_many_rings';
  end if;
  perform private.count_strangers(new.caller_id, array[v_callee_id]);
  -- Whom the callee knows is not held up by a flood, and may have something urgent.
  if v_callee_id is not null and private.rings_as_stranger(new.caller_id, v_callee_id) then
    perform private.limit_strangers_rings(new.caller_id, v_callee_id);
  end if;

  -- The new ring replaces the caller's last, which a closed page may have left behind.
  update public.active_calls set status = 'cancelled', ended_at = now()
  where caller_id = new.caller_id and status = 'ringing';
  return new;
end;
$$;

create trigger limit_rings before insert on public.active_calls
  for each row when (new.status = 'ringing') execute function private.limit_rings();

create function private.end_unanswered_rings() returns void
language sql set search_path = '' as $$
  update public.active_calls as call set status = 'missed', ended_at = now()
  where status = 'ringing' and private.has_rung_out(call);
$$;

insert into private.jobs (name, every, function_name)
values ('end-unanswered-rings', '1 minute', 'private.end_unanswered_rings');

-- Nothing else on a desktop tells of a call that nobody took, and a caller may wait to be called back. Whoever tries again
-- and again is told of once in ten minutes.
create function private.tell_of_caller(p_caller_id uuid, p_callee_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  if private.count_call(format('missed-call:%s:%s', p_caller_id, p_callee_id), '10 minutes') > 1 then return; end if;
  perform private.tell_as_my_ai(
    p_callee_id,
    format('📞 Missed call from %s(Zumi:%s)', private.quoted_name(display_name) || ' ', zumi_number),
    format('📞 未接来电：%s(Zumi:%s)', private.quoted_name(display_name) || ' ', zumi_number),
    private.page_button('Write to them', '联系对方', '/home/messages/chat/new?to=' || zumi_number))
  from private.people where user_id = p_caller_id;
end;
$$;

create function private.tell_of_missed_call() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Whoever refuses a call knows of it.
  if new.status <> 'ended' or new.callee_id is distinct from auth.uid() then
    perform private.tell_of_caller(new.caller_id, new.callee_id);
  end if;
  return null;
end;
$$;

create trigger tell_of_missed_call after update of status on public.active_calls
  for each row when (old.status = 'ringing' and new.status not in ('ringing', 'answered') and new.callee_id is not null)
  execute function private.tell_of_missed_call();

-- A block also ends what is under way, and a ring that has just begun.
create function private.end_blocked_calls() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.lock_pair(new.blocker_user_id, new.blocked_user_id);
  update public.active_calls set status = 'ended', ended_at = now()
  where status in ('ringing', 'answered') and (caller_id, callee_id) in (
    (new.blocker_user_id, new.blocked_user_id), (new.blocked_user_id, new.blocker_user_id)
  );
  return null;
end;
$$;

create trigger end_blocked_calls after insert on public.user_blocks
  for each row execute function private.end_blocked_calls();
