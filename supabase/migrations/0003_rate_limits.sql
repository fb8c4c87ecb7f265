create table private.rate_limits (
  key text primary key,
  calls integer not null,
  resets_at timestamptz not null
);
alter table private.rate_limits enable row level security;

-- Counts a call and gives the number of calls in the window that the key's first call opened.
create function private.count_call(p_key text, p_window interval) returns integer
language sql set search_path = '' as $$
  insert into private.rate_limits as counted values (p_key, 1, now() + p_window)
  on conflict (key) do update set
    calls = case when counted.resets_at <= now() then 1 else counted.calls + 1 end,
    resets_at = case when counted.resets_at <= now() then excluded.resets_at else counted.resets_at end
  returning calls
$$;

create function private.purge_rate_limits() returns void
language sql set search_path = '' as $$
  delete from private.rate_limits where resets_at <= now()
$$;

insert into private.jobs (name, every, function_name)
values ('purge-rate-limits', '1 hour', 'private.purge_rate_limits');
