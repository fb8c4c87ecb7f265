-- The roles and defaults with which a hosted project is born. Its superuser is `supabase_admin`, who runs the scripts of
-- this folder and its neighbours.

create role anon nologin noinherit;
create role authenticated nologin noinherit;
create role service_role nologin noinherit bypassrls;
-- The REST service signs in as this one. Here it only holds that service's settings.
create role authenticator nologin noinherit;

-- Runs the migrations, the jobs and the server functions' SQL.
create role postgres login createrole createdb replication bypassrls;
grant anon, authenticated, service_role, authenticator to postgres with admin option;
grant pg_monitor, pg_signal_backend to postgres;
grant set on parameter session_replication_role, pgrst.db_pre_request to postgres;
alter database postgres owner to postgres;

-- Writes what the sign-in service stores, so the triggers on that run with its rights.
create role supabase_auth_admin login noinherit;

do $$
declare
  -- They sign in with the superuser's password.
  v_password constant text := (select rolpassword from pg_authid where rolname = current_user);
begin
  execute format('alter role postgres password %L', v_password);
  execute format('alter role supabase_auth_admin password %L', v_password);
end $$;

-- `postgres` may use what the platform has, but change nothing about it.
alter default privileges grant usage on schemas to postgres;
alter default privileges grant all on tables to postgres;
alter default privileges grant all on sequences to postgres;
alter default privileges grant all on functions to postgres;

create schema extensions;
create extension pgcrypto with schema extensions;
grant usage on schema public, extensions to anon, authenticated, service_role;

-- The worst of old and new projects: clients get everything, which the first migration takes away, and the
-- service role gets nothing.
alter default privileges for role postgres in schema public grant all on tables to anon, authenticated;
alter default privileges for role postgres in schema public grant all on sequences to anon, authenticated;
alter default privileges for role postgres in schema public grant all on functions to anon, authenticated;

create publication supabase_realtime;
alter publication supabase_realtime owner to postgres;

-- A hosted project lets `postgres` make row rules for a few tables of the platform. Here only an owner may, so it owns them,
-- and this refuses what an owner could do besides.
create function extensions.guard_platform_tables() returns event_trigger language plpgsql as $$
declare
  v_table constant text := (
    select object_identity from pg_event_trigger_ddl_commands() where schema_name in ('storage', 'realtime') limit 1);
begin
  if current_user = 'postgres' and v_table is not null then
    raise insufficient_privilege using message = 'must be owner of table ' || v_table;
  end if;
end $$;
create event trigger guard_platform_tables on ddl_command_end when tag in ('ALTER TABLE')
  execute function extensions.guard_platform_tables();

-- The development data that this database has already.
create table host.seeds (name text primary key);
grant usage on schema host to postgres;
