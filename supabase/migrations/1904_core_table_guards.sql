-- What every table gets besides its own grants and row rules. The tables of the migrations up to here get it below. Each
-- later one that adds a table, or publishes one, ends with `call private.guard_table('public.<table>')`. It can be repeated.
create procedure private.guard_table(p_table regclass)
language plpgsql set search_path = '' as $$
begin
  call private.watch_files(p_table);
  call private.close_while_held(p_table);
  call private.hide_past_by_default(p_table);
  if exists (
    select from pg_publication_rel join pg_publication on pg_publication.oid = prpubid
    where prrelid = p_table and pubname = 'supabase_realtime'
  ) then
    call private.close_to_ended_sessions(p_table);
  end if;
end;
$$;

do $$
declare
  v_table regclass;
begin
  for v_table in
    select oid from pg_class where relkind = 'r' and relnamespace in ('public'::regnamespace, 'private'::regnamespace)
  loop
    call private.guard_table(v_table);
  end loop;
end $$;

-- These belong to the hosted services, which keep their own rules for the rest.
call private.close_while_held('storage.objects');
call private.hide_past_when_held('storage.objects');
call private.close_to_ended_sessions('storage.objects');
call private.close_to_ended_sessions('realtime.messages');
