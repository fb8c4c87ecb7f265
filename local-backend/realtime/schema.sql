create schema realtime;
grant usage on schema realtime to anon, authenticated, service_role;

-- Holds no messages. Its row rules say who may listen (select) and send (insert) on a private channel.
create table realtime.messages (
  id uuid primary key default gen_random_uuid(),
  topic text not null,
  extension text not null,
  event text,
  payload jsonb,
  private boolean default false,
  inserted_at timestamp not null default now(),
  updated_at timestamp not null default now()
);
alter table realtime.messages enable row level security;
grant select, insert on realtime.messages to anon, authenticated, service_role;
alter table realtime.messages owner to postgres;

-- The channel that a row rule on realtime.messages is being asked about.
create function realtime.topic() returns text language sql stable
return nullif(current_setting('realtime.topic', true), '');
grant execute on function realtime.topic to anon, authenticated, service_role;

-- A broadcast from SQL. It goes out when its transaction commits.
create function realtime.send(payload jsonb, event text, topic text, private boolean default true)
returns void language sql as $$
  select pg_notify(
    'realtime_send',
    -- The id keeps equal messages of one transaction from being merged.
    json_build_object('id', gen_random_uuid(), 'payload', payload, 'event', event, 'topic', topic, 'private', private)::text
  );
$$;
revoke execute on function realtime.send from public;

-- Everything below is for the service alone.

create function realtime.act_as(claims jsonb) returns void language sql as $$
  select set_config('request.jwt.claims', claims::text, true), set_config('role', claims ->> 'role', true);
$$;

create function realtime.channel_rights(channel text, claims jsonb, out listen boolean, out send boolean)
language plpgsql as $$
begin
  insert into realtime.messages (topic, extension, private) values (channel, 'broadcast', true);
  perform set_config('realtime.topic', channel, true), realtime.act_as(claims);

  listen := exists (select from realtime.messages where topic = channel);
  begin
    insert into realtime.messages (topic, extension, private) values (channel, 'broadcast', true);
    send := true;
  exception when insufficient_privilege then
    send := false;
  end;

  reset role;
  delete from realtime.messages where topic = channel;
end $$;

create function realtime.key_columns(source regclass) returns text[] language sql stable as $$
  select array_agg(attname::text)
  from pg_index join pg_attribute on attrelid = indrelid and attnum = any (indkey)
  where indrelid = source and indisprimary;
$$;

create function realtime.readable_columns(source regclass, reader name) returns text[] language sql stable as $$
  select coalesce(array_agg(attname::text), '{}')
  from pg_attribute
  where attrelid = source and attnum > 0 and not attisdropped
    and has_column_privilege(reader, source, attnum, 'select');
$$;

-- The columns of a table that its own rules for reading look at.
create function realtime.ruled_columns(source regclass) returns text[] language sql stable as $$
  select array_agg(attname::text)
  from pg_policy
  join pg_depend on classid = 'pg_policy'::regclass and objid = pg_policy.oid and refobjid = polrelid
  join pg_attribute on attrelid = polrelid and attnum = refobjsubid
  where polrelid = source and polcmd in ('r', '*');
$$;

create function realtime.pick(whole jsonb, columns text[]) returns jsonb language sql immutable as $$
  select jsonb_object_agg(key, value) from jsonb_each(whole) where key = any (columns);
$$;

-- A query's last part that finds, as `stored`, the row with the key of the cells in $1.
create function realtime.row_lookup(source regclass) returns text language sql stable as $$
  select format(
    'from %1$s stored, json_populate_record(null::%1$s, $1) changed where %2$s',
    source, string_agg(format('stored.%1$I = changed.%1$I', key), ' and ')
  )
  from unnest(realtime.key_columns(source)) key;
$$;

create function realtime.may_read(source regclass, lookup text, cells json, claims jsonb) returns boolean
language plpgsql stable as $$
declare
  allowed boolean := true;
begin
  perform realtime.act_as(claims);
  if row_security_active(source) then
    execute format('select exists (select %s)', lookup) into allowed using cells;
  end if;
  perform set_config('role', 'none', true);
  return allowed;
exception when insufficient_privilege then
  return false;
end $$;

-- One change as each role may see it, and which of the readers (a list of claims) may see it at all.
-- A delete has no new cells. It leaves no row to ask the row rules about, so it shows nothing but the key.
-- Stable, like may_read, so that every look at the stored row finds the same version.
create function realtime.views_of_change(source regclass, new_cells json, old_cells json, left_out text[], readers jsonb)
returns table (audience jsonb, columns jsonb, record jsonb, old_record jsonb) language plpgsql stable as $$
declare
  keys text[] := realtime.key_columns(source);
  lookup text := realtime.row_lookup(source);
  ruled text[] := realtime.ruled_columns(source);
  stored_row jsonb;
  new_row jsonb;
  old_row jsonb;
  reader_role name;
  readable text[];
begin
  if new_cells is not null then
    -- The stored row supplies the generated columns, which the log leaves out.
    execute format(
      'select to_jsonb(latest), to_jsonb(json_populate_record(latest, $1))
       from (select (select stored.*::%s %s)) lookup (latest)',
      source, lookup
    ) into stored_row, new_row using new_cells;
    -- The rules can only be asked about the stored row. If it has changed hands since, their answer does not
    -- hold for the logged version, so the stored one is shown.
    if realtime.pick(stored_row, ruled) <> realtime.pick(new_row, ruled) then
      new_row := stored_row;
    end if;
  end if;
  if old_cells is not null then
    execute format('select to_jsonb(json_populate_record(null::%s, $1))', source) into old_row using old_cells;
  end if;

  for reader_role in select distinct value ->> 'role' from jsonb_array_elements(readers) loop
    readable := realtime.readable_columns(source, reader_role);
    continue when not readable @> keys;

    select coalesce(jsonb_agg(place - 1), '[]') into audience
    from jsonb_array_elements(readers) with ordinality as reader (claims, place)
    where case
      when claims ->> 'role' <> reader_role then false
      when new_cells is null then true
      else realtime.may_read(source, lookup, new_cells, claims)
    end;
    columns := to_jsonb(readable);
    record := realtime.pick(new_row, readable) - left_out;
    old_record := realtime.pick(old_row, keys);
    return next;
  end loop;
end $$;

revoke execute on function
  realtime.act_as, realtime.channel_rights, realtime.key_columns, realtime.readable_columns,
  realtime.ruled_columns, realtime.pick, realtime.row_lookup, realtime.may_read, realtime.views_of_change
from public;
