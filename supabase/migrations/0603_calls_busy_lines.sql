-- Whether somebody is on the phone. A call that could not be hung up must not keep a line busy, so the devices of both
-- sides show that they are still in it.

-- Apart from the call itself, whose every change is sent to both.
create table private.call_signs (
  call_id uuid not null references public.active_calls on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  seen_at timestamptz not null,
  primary key (call_id, user_id)
);

create index on private.call_signs (user_id);

alter table private.call_signs enable row level security;

create function public.show_in_call(p_call_id uuid) returns void
language sql security definer set search_path = '' as $$
  insert into private.call_signs
  select id, auth.uid(), now() from public.active_calls
  where id = p_call_id and status = 'answered' and auth.uid() in (caller_id, callee_id)
  on conflict (call_id, user_id) do update set seen_at = excluded.seen_at;
$$;

-- Silence frees the line and ends no call: when the backend is away, nobody can show anything.
create function private.holds_line(p_call public.active_calls) returns boolean
language sql stable set search_path = '' as $$
  select case p_call.status
    when 'ringing' then p_call.created_at >= now() - interval '45 seconds'
    when 'answered' then p_call.answered_at >= now() - interval '90 seconds' or 2 = (
      select count(*) from private.call_signs
      where call_id = p_call.id and seen_at >= now() - interval '90 seconds'
    )
    else false
  end;
$$;

-- Whoever kept asking would learn when somebody talks, and for how long. They are told what a blocked caller is told:
-- that the line is free. So they must ring, which is noticed and limited. Nor is anyone busy because of a call with the
-- caller, who may be taking it up on another device.
create function public.is_callee_busy(p_number text) returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  v_callee_id constant uuid := (select user_id from private.people where zumi_number = p_number);
  v_is_busy constant boolean := v_callee_id is not null
    and not private.has_blocked(v_callee_id, auth.uid())
    and private.count_within(
      jsonb_build_object('busy:' || auth.uid(), 500, 'busy:' || auth.uid() || ':' || v_callee_id, 30), '1 day', 1
    )
    and exists (
      select from public.active_calls as call
      where callee_id = v_callee_id and status in ('ringing', 'answered') and caller_id <> auth.uid()
        and private.holds_line(call)
    );
begin
  -- The callee is not rung, and so is told of the call as of any other that they missed. Strangers and held accounts reach
  -- nobody by this road.
  if v_is_busy and private.knows(auth.uid(), v_callee_id) and private.held_since(auth.uid()) is null then
    perform private.tell_of_caller(auth.uid(), v_callee_id);
  end if;
  return v_is_busy;
end;
$$;

grant execute on function public.show_in_call, public.is_callee_busy to authenticated;

create function private.forget_call_signs() returns void
language sql set search_path = '' as $$
  delete from private.call_signs where seen_at < now() - interval '1 hour';
$$;

insert into private.jobs (name, every, function_name)
values ('forget-call-signs', '1 hour', 'private.forget_call_signs');
