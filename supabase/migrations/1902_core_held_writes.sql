-- An account that was just recovered by quiz changes nothing but what `private.open_while_held` names.

-- A job and a server function carry no caller here. The wrapper of the server functions asks by itself.
create function private.refuse_held_caller() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if current_setting('private.open_while_held', true) is distinct from 'yes' then
    -- The storage service passes on the message of no other state.
    perform private.refuse_if_held(auth.uid(), 'insufficient_privilege');
  end if;
  return new;
end;
$$;

-- A part of `private.guard_table`. Whatever a permitted write sets off in other tables is permitted too.
create procedure private.close_while_held(p_table regclass)
language plpgsql set search_path = '' as $$
declare
  v_columns constant text[] := (select written_columns from private.open_while_held where table_id = p_table);
begin
  if v_columns = '{*}' then
    execute format(
      'drop trigger if exists refuse_held_caller on %1$s; drop trigger if exists refuse_held_change on %1$s', p_table);
    return;
  end if;
  execute format(
    'create or replace trigger refuse_held_caller before insert or delete %s on %s for each statement
     when (auth.uid() is not null and pg_trigger_depth() = 0) execute function private.refuse_held_caller()',
    case when v_columns is null then 'or update' end, p_table);

  -- By what changes, so that a column that is added later is closed.
  if v_columns is not null then
    execute format(
      'create or replace trigger refuse_held_change before update on %1$s for each row
       when (auth.uid() is not null and pg_trigger_depth() = 0
         and to_jsonb(old) - %2$L::text[] <> to_jsonb(new) - %2$L::text[])
       execute function private.refuse_held_caller()',
      p_table, v_columns);
  end if;
end;
$$;
