-- The one list of scheduled work. A feature adds its rows in its own migration; every job must be safe
-- to repeat.
create table private.jobs (
  name text primary key,
  -- An SQL function without arguments. Without one, the job is the server function of its name.
  function_name text check (function_name is null or to_regprocedure(function_name || '()') is not null),

  -- Either after each interval, or daily at a time, or weekly at a time (1 is Monday, 7 is Sunday).
  every interval,
  at_time time,
  on_weekday integer check (on_weekday between 1 and 7),
  time_zone text not null default 'UTC' check (now() at time zone time_zone is not null),
  -- How often a server function is called at once. More than one is for functions whose runs share the work.
  runs integer not null default 1 check (runs between 1 and 100),

  created_at timestamptz not null default now(),
  -- When the last run that succeeded began.
  last_run_at timestamptz,
  -- When the server function was called, until it reports success.
  called_at timestamptz,
  -- When its run last showed that it lives.
  seen_at timestamptz,

  constraint one_schedule check (num_nonnulls(every, at_time) = 1 and (on_weekday is null or every is null))
);
alter table private.jobs enable row level security;

-- A time that was missed is made up for once.
create function private.job_is_due(p_job private.jobs, p_now timestamptz default now()) returns boolean
language sql stable set search_path = '' as $$
  select case
    -- The allowance keeps a tick that comes a moment early from putting the job off for a whole tick.
    when p_job.every is not null then (p_job.last_run_at + p_job.every > p_now + interval '5 seconds') is not true
    else coalesce(p_job.last_run_at, p_job.created_at) < date_bin(
      make_interval(days => case when p_job.on_weekday is null then 1 else 7 end),
      p_now at time zone p_job.time_zone,
      -- This date was a Monday.
      date '2001-01-01' + (coalesce(p_job.on_weekday, 1) - 1) + p_job.at_time
    ) at time zone p_job.time_zone
  end;
$$;

create function private.run_job(p_name text) returns void
language plpgsql set search_path = '' as $$
declare
  v_function regproc;
begin
  update private.jobs set last_run_at = now() where name = p_name
  returning function_name::regproc into strict v_function;
  execute format('select %s()', v_function);
end $$;

-- Runs the SQL jobs. Each commits by itself: one that began with the locks of the last would break the
-- order in which money is locked. A procedure that commits cannot pin its search path.
create procedure private.run_due_jobs()
language plpgsql as $$
declare
  v_name text;
begin
  -- At random: a hosted project ends the call after two minutes, and one job that takes longer must not keep the same
  -- others waiting for good.
  for v_name in select name from private.jobs where function_name is not null order by random() loop
    -- A job that fails is tried again at the next tick and does not hold up the others.
    begin
      perform from private.jobs job where name = v_name and private.job_is_due(job) for update skip locked;
      if found then
        perform private.run_job(v_name);
      end if;
    exception when others then
      raise warning 'job % failed: %', v_name, sqlerrm;
    end;
    commit;
  end loop;
end $$;

-- Whether a runner has died that showed its last sign of life then. One that is merely slow shows one every minute.
create function private.has_died(p_seen_at timestamptz) returns boolean
language sql stable set search_path = '' as $$ select p_seen_at < now() - interval '3 minutes' $$;

-- The server functions to call now. One that has not reported success is called again once its run has died.
create function private.claim_server_jobs() returns setof text
language sql set search_path = '' as $$
  with due as (
    update private.jobs job set called_at = now()
    where function_name is null and private.job_is_due(job)
      and (called_at is null or private.has_died(greatest(called_at, seen_at)))
    returning name, runs
  )
  select name from due, generate_series(1, runs);
$$;

-- Of several runs at once, the first to finish reports for all.
create function private.finish_server_job(p_name text) returns void
language sql set search_path = '' as $$
  update private.jobs
  set last_run_at = coalesce(called_at, last_run_at, now()), called_at = null, seen_at = null
  where name = p_name;
$$;

-- The local host has no pg_cron and does the same on a timer. docs/deployment.md sets the two secrets.
do $$
begin
  if exists (select from pg_available_extensions where name = 'pg_cron') then
    create extension if not exists pg_cron;
    create extension if not exists pg_net;
    perform cron.schedule('run-due-jobs', '* * * * *', 'call private.run_due_jobs()');
    perform cron.schedule('call-server-jobs', '* * * * *', $job$
      select net.http_post(
        url := address.decrypted_secret || '/' || job,
        headers := jsonb_build_object('Authorization', 'Bearer ' || secret.decrypted_secret),
        timeout_milliseconds := 150000)
      from vault.decrypted_secrets address, vault.decrypted_secrets secret, private.claim_server_jobs() job
      where address.name = 'functions_url' and secret.name = 'job_secret'
    $job$);
    -- It notes each of its runs, some thousands a day.
    perform cron.schedule('forget-runs', '20 4 * * *',
      $job$ delete from cron.job_run_details where start_time < now() - interval '7 days' $job$);
  end if;
end $$;
