-- Files, private channels and change feeds are reached past the REST service, which refuses the token of an ended session
-- (`0115_core_account_guards.sql`). There a row rule does so.

do $$
declare
  v_table regclass;
begin
  for v_table in
    select format('%I.%I', schemaname, tablename) from pg_publication_tables where pubname = 'supabase_realtime'
    union all values ('storage.objects'), ('realtime.messages')
  loop
    execute format(
      'create policy "An ended session sees nothing" on %s as restrictive for all to authenticated
       using ((select private.has_live_session()))',
      v_table);
  end loop;
end $$;
