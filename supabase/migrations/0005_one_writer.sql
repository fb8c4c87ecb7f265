-- A form sends only what was edited, with the values that it was read with. A save is refused when someone else has
-- changed one of those since, unless to the very value that it brings: after a lost reply it is sent again.
create function private.changed_since(p_present jsonb, p_read jsonb, p_edited jsonb) returns boolean
language sql immutable set search_path = '' as $$
  select coalesce(p_present, 'null') not in (coalesce(p_read, 'null'), coalesce(p_edited, 'null'))
$$;

-- The condition that finds the row with that key.
create function private.is_row(p_key jsonb) returns text
language sql immutable set search_path = '' as $$
  select string_agg(format('%I = %L', key, value), ' and ') from jsonb_each_text(p_key)
$$;

-- Stores the edited columns of one row, under the caller's own grants and row rules. The values do not travel as
-- filters of an update, since an address has no room for a long text.
create function public.save_edits(p_table text, p_key jsonb, p_edits jsonb, p_read jsonb) returns void
language plpgsql set search_path = '' as $$
declare
  v_columns constant text := (select string_agg(quote_ident(name), ', ') from jsonb_object_keys(p_edits) name);
  v_is_row constant text := private.is_row(p_key);
  -- Typed by the table, so that a date or a number is written as the stored one is.
  v_edits constant text := format('select %s from jsonb_populate_record(null::public.%I, $1)', v_columns, p_table);
  v_present jsonb;
  v_edited jsonb;
begin
  execute format('select to_jsonb(r) from (select %s from public.%I where %s for update) r', v_columns, p_table, v_is_row)
    into v_present;
  if v_present is null then
    raise 'NO_ROWS';
  end if;

  execute format('select to_jsonb(r) from (%s) r', v_edits) using p_edits into v_edited;
  if exists (
    select from jsonb_each(v_present) where private.changed_since(value, p_read -> key, v_edited -> key)
  ) then
    raise 'changed_meanwhile';
  end if;

  execute format('update public.%I set (%s) = (%s) where %s', p_table, v_columns, v_edits, v_is_row) using p_edits;
end;
$$;

-- Deletes one row, under the caller's own grants and row rules, and tells whether it was still there. One that is gone is
-- no failure: the reply to an earlier request was lost, or another device was faster. One that stays was not the caller's.
create function public.delete_row(p_table text, p_key jsonb) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_is_row constant text := private.is_row(p_key);
  v_count integer;
begin
  execute format('delete from public.%I where %s', p_table, v_is_row);
  get diagnostics v_count = row_count;
  if v_count > 0 then
    return true;
  end if;
  execute format('select count(*) from public.%I where %s', p_table, v_is_row) into v_count;
  if v_count > 0 then
    raise 'NO_ROWS';
  end if;
  return false;
end;
$$;

grant execute on function private.changed_since, private.is_row, public.save_edits, public.delete_row to authenticated;
