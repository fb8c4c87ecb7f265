create table private.rate_limits (
  key text primary key,
  calls bigint not null,
  resets_at timestamptz not null
);
alter table private.rate_limits enable row level security;

-- Counts a call and gives the number of calls in the window that the key's first call opened.
create function private.count_call(p_key text, p_window interval, p_weight integer default 1) returns bigint
language sql set search_path = '' as $$
  insert into private.rate_limits as counted values (p_key, p_weight, now() + p_window)
  on conflict (key) do update set
    calls = case when counted.resets_at <= now() then 0 else counted.calls end + p_weight,
    resets_at = case when counted.resets_at <= now() then excluded.resets_at else counted.resets_at end
  returning calls
$$;

-- Counts the rows that one request added, be they thousands. What an upsert found and changed is not among them.
-- The refusal's detail is when the caller may go on, in ISO 8601.
create function private.count_inserts() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_key constant text := tg_argv[0] || ':' || auth.uid();
  v_rows constant integer := (select count(*) from added);
  v_added bigint;
begin
  if v_rows = 0 then return null; end if;

  v_added := private.count_call(v_key, tg_argv[1]::interval, v_rows);
  if v_added > tg_argv[2]::integer then
    raise 'RATE_LIMITED' using detail = (select to_jsonb(resets_at) #>> '{}' from private.rate_limits where key = v_key);
  elsif tg_nargs > 3 and not private.count_within(
    private.newcomers_limits(tg_argv[0], auth.uid(), private.caller_address(), tg_argv[3]::integer, v_added = 1),
    tg_argv[1]::interval, v_rows)
  then
    raise 'too_many_newcomers';
  end if;
  return null;
end;
$$;

-- Every table that clients may insert into needs a limit of what one user adds, such as
-- `call private.limit_inserts('public.posts', 10, '6 hours')`. Rows that come by another table's trigger count too,
-- those of a job or a server function do not. What strangers get to see also has a limit for the accounts of one network
-- that are younger than a day, together: `p_newcomers`. Half of it is kept for the first row of each.
create procedure private.limit_inserts(
  p_table regclass, p_rows integer, p_window interval,
  p_counted_as regclass default null, p_newcomers integer default null
)
language plpgsql set search_path = '' as $$
begin
  -- Without `p_newcomers` the last piece is null, for which `format` writes nothing: the trigger then has three arguments.
  execute format(
    'create trigger limit_inserts after insert on %s referencing new table as added
     for each statement when (auth.uid() is not null) execute function private.count_inserts(%L, %L, %L%s)',
    p_table, coalesce(p_counted_as, p_table), p_window, p_rows, ', ' || quote_literal(p_newcomers));
end;
$$;

-- Counts under every key of `{key: limit}`, or under none if one would pass its limit: a caller who is
-- refused must not use up what they share with others.
create function private.count_within(p_limits jsonb, p_window interval, p_weight integer) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_key text;
  v_limit numeric;
begin
  for v_key, v_limit in select * from jsonb_each_text(p_limits) order by key loop
    if private.count_call(v_key, p_window, p_weight) > coalesce(v_limit, 0) then
      raise program_limit_exceeded;
    end if;
  end loop;
  return true;
exception when program_limit_exceeded then
  return false;
end;
$$;

-- Takes back what `count_within` has counted, for a call that came to nothing.
create function private.uncount(p_limits jsonb, p_weight integer) returns void
language plpgsql set search_path = '' as $$
declare
  v_key text;
begin
  for v_key in select key from jsonb_object_keys(p_limits) as key order by key loop
    update private.rate_limits set calls = calls - p_weight where key = v_key and resets_at > now();
  end loop;
end;
$$;

create function private.purge_rate_limits() returns void
language sql set search_path = '' as $$
  delete from private.rate_limits where resets_at <= now()
$$;

insert into private.jobs (name, every, function_name)
values ('purge-rate-limits', '1 hour', 'private.purge_rate_limits');
