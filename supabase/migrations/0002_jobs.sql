-- The one list of scheduled work. A feature adds a row that names a function without arguments,
-- which must be safe to repeat.
create table private.jobs (
  name text primary key,
  every interval not null,
  function_name text not null check (to_regprocedure(function_name || '()') is not null),
  last_run_at timestamptz
);
alter table private.jobs enable row level security;

create function private.run_job(p_name text) returns void
language plpgsql set search_path = '' as $$
declare
  job_function regproc;
begin
  update private.jobs set last_run_at = now() where name = p_name
  returning function_name::regproc into strict job_function;
  execute format('select %s()', job_function);
end $$;

create function private.run_due_jobs() returns void
language plpgsql set search_path = '' as $$
declare
  job_name text;
begin
  for job_name in
    select name from private.jobs
    where last_run_at is null or last_run_at + every <= now() + interval '5 seconds'
    for update skip locked
  loop
    -- A job that fails is tried again at the next tick and does not hold up the others.
    begin
      perform private.run_job(job_name);
    exception when others then
      raise warning 'job % failed: %', job_name, sqlerrm;
    end;
  end loop;
end $$;

-- The local host has no pg_cron and calls run_due_jobs() on a timer.
do $$
begin
  if exists (select from pg_available_extensions where name = 'pg_cron') then
    create extension if not exists pg_cron;
    perform cron.schedule('run-due-jobs', '* * * * *', 'select private.run_due_jobs()');
  end if;
end $$;
