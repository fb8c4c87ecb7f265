-- A held account reads, and changes nothing. This watches every table, so it comes last: what a later migration adds is
-- closed by `call private.close_while_held('public.<table>')`.

-- A job and a server function carry no caller here. The wrapper of the server functions asks by itself.
create function private.refuse_held_caller() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if current_setting('private.open_while_held', true) is distinct from 'yes' then
    perform private.refuse_if_held(auth.uid());
  end if;
  return null;
end;
$$;

-- Whatever a permitted write sets off in other tables is permitted too.
create procedure private.close_while_held(p_table regclass, p_open_columns name[] default null)
language plpgsql set search_path = '' as $$
declare
  v_closed_columns constant text := (
    select ' of ' || string_agg(quote_ident(attname), ', ') from pg_attribute
    where attrelid = p_table and attnum > 0 and not attisdropped and attname <> all (p_open_columns)
  );
begin
  execute format(
    'create trigger refuse_held_caller before insert or delete or update%s on %s for each statement
     when (auth.uid() is not null and pg_trigger_depth() = 0) execute function private.refuse_held_caller()',
    v_closed_columns, p_table);
end;
$$;

do $$
declare
  v_table regclass;
begin
  for v_table in
    select oid from pg_class
    where relkind = 'r' and relnamespace in ('public'::regnamespace, 'private'::regnamespace)
      and oid <> all (array[
        -- What the app notes by itself: crashes, the device, who watches a broadcast, and which notices were read.
        'public.mobile_diagnostics', 'public.device_tokens', 'public.live_room_viewers',
        'public.user_announcement_states',
        -- Translations of the interface, which all users share and the translator vouches for.
        'public.runtime_translations',
        -- How often the caller did something, and what became of it.
        'private.rate_limits', 'private.deeds'
      ]::regclass[])
  loop
    call private.close_while_held(v_table, case v_table
      when 'public.chat_members'::regclass then '{last_read_at}'::name[]
      when 'public.user_profiles'::regclass then '{language, nav_always_visible}'
    end);
  end loop;
  call private.close_while_held('storage.objects');
end $$;
