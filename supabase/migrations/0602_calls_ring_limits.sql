-- How often a phone can be made to ring, and for how long.

create function private.limit_rings() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_callee_id constant uuid := (select user_id from public.users where zumi_number = new.callee_zumi_number);
begin
  perform pg_advisory_xact_lock(hashtextextended('ring:' || new.caller_id, 0));

  -- A call that was answered was welcome, and does not count.
  if (
    select count(*) >= 20 or count(*) filter (where callee_zumi_number = new.callee_zumi_number) >= 5
    from public.active_calls
    where caller_id = new.caller_id and answered_at is null and created_at > now() - interval '1 minute'
  ) then
    raise 'too_many_rings';
  end if;
  perform private.count_strangers(new.caller_id, array[v_callee_id]);

  -- Accounts are free, so all strangers share one allowance. Whomever the callee has rung or answered is not
  -- among them, or a flood would cut the callee off.
  if v_callee_id is not null and not exists (
    select from public.active_calls
    where (caller_id, callee_id) = (v_callee_id, new.caller_id)
      or (caller_id, callee_id) = (new.caller_id, v_callee_id) and answered_at is not null
  ) then
    if private.count_call('strangers-rings:' || v_callee_id, '1 minute') > 10 then
      raise 'too_many_rings';
    end if;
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
