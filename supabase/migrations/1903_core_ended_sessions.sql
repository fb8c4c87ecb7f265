-- Files, private channels and change feeds are reached past the REST service, which refuses the token of an ended session
-- (`0115_core_account_guards.sql`). There a row rule does so.

-- A part of `private.guard_table`.
create procedure private.close_to_ended_sessions(p_table regclass)
language plpgsql set search_path = '' as $$
begin
  execute format(
    'drop policy if exists "An ended session sees nothing" on %1$s;
     create policy "An ended session sees nothing" on %1$s as restrictive for all to authenticated
     using ((select private.has_live_session()))',
    p_table);
end;
$$;
