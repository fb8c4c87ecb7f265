-- An account that was just recovered by quiz reads, and changes nothing.

-- What it may write all the same: a whole table, or some of its columns.
create table private.written_while_held (
  table_id regclass primary key,
  columns name[]
);

alter table private.written_while_held enable row level security;

insert into private.written_while_held values
  -- What the app notes by itself: crashes, the device, who watches a broadcast, and which notices were read.
  ('public.mobile_diagnostics', null),
  ('public.device_tokens', null),
  ('public.live_room_viewers', null),
  ('public.user_announcement_states', null),
  ('public.chat_members', '{last_read_at}'),
  ('public.user_profiles', '{language, nav_always_visible}'),
  -- Translations of the interface, which all users share and the translator vouches for.
  ('public.runtime_translations', null),
  -- How often the caller did something, and what became of it.
  ('private.rate_limits', null),
  ('private.deeds', null);

-- A job and a server function carry no caller here. The wrapper of the server functions asks by itself.
create function private.refuse_held_caller() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if current_setting('private.open_while_held', true) is distinct from 'yes' then
    perform private.refuse_if_held(auth.uid());
  end if;
  return new;
end;
$$;

-- A part of `private.guard_table`. Whatever a permitted write sets off in other tables is permitted too.
create procedure private.close_while_held(p_table regclass)
language plpgsql set search_path = '' as $$
declare
  v_open private.written_while_held;
begin
  execute format(
    'drop trigger if exists refuse_held_caller on %1$s; drop trigger if exists refuse_held_change on %1$s', p_table);
  select * into v_open from private.written_while_held where table_id = p_table;
  if v_open.table_id is not null and v_open.columns is null then
    return;
  end if;
  execute format(
    'create trigger refuse_held_caller before insert or delete %s on %s for each statement
     when (auth.uid() is not null and pg_trigger_depth() = 0) execute function private.refuse_held_caller()',
    case when v_open.columns is null then 'or update' end, p_table);

  -- By what changes, so that a column that is added later is closed.
  if v_open.columns is not null then
    execute format(
      'create trigger refuse_held_change before update on %1$s for each row
       when (auth.uid() is not null and pg_trigger_depth() = 0
         and to_jsonb(old) - %2$L::text[] <> to_jsonb(new) - %2$L::text[])
       execute function private.refuse_held_caller()',
      p_table, v_open.columns);
  end if;
end;
$$;
