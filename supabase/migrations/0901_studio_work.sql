-- What the server is making for a task. A job carries each piece on step by step, whether a screen is open or not;
-- an open screen only hurries it.

create table private.studio_work (
  task_id uuid primary key references public.chat_tasks on delete cascade,
  -- False from when its task leaves the phase "generating" until the work has been stopped.
  wanted boolean not null default true,
  -- From where it was started. What it costs counts against that address as well as its owner.
  address text,
  -- When the runner that is at it last showed that it lives.
  seen_at timestamptz,
  -- When a runner last began.
  stepped_at timestamptz not null default now(),
  -- How many runners have died at it since its last step was done.
  lost_runners integer not null default 0
);

create index on private.studio_work (stepped_at);

alter table private.studio_work enable row level security;

-- A task's phase is what its owner wants: whoever writes "generating" starts the work, and any other phase stops it.
create function private.follow_studio_task() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.status in ('completed', 'cancelled') or (new.draft_data ->> 'status_phase' = 'generating') is not true then
    update private.studio_work set wanted = false where task_id = new.id;
    return null;
  end if;

  update private.studio_work set wanted = true where task_id = new.id;
  if not found then
    if private.count_call('studio_work:' || new.user_id, '1 hour') > 60 then
      raise 'RATE_LIMITED';
    end if;
    insert into private.studio_work (task_id, address) values (new.id, private.caller_address())
    on conflict (task_id) do update set wanted = true;
  end if;
  return null;
end;
$$;

create trigger follow_studio_task after insert or update on public.chat_tasks
  for each row when (new.task_type in ('video', 'microfilm', 'image', 'ppt'))
  execute function private.follow_studio_task();

insert into private.jobs (name, every) values ('carry-on-studio-work', '1 minute');
