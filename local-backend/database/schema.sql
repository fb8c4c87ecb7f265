-- The roles and defaults with which a hosted project is born.

create role anon nologin noinherit;
create role authenticated nologin noinherit;
create role service_role nologin noinherit bypassrls;
-- The REST service signs in as this one. Here it only holds that service's settings.
create role authenticator nologin noinherit;

create schema extensions;
create extension pgcrypto with schema extensions;
grant usage on schema public, extensions to anon, authenticated, service_role;

-- The worst of old and new projects: clients get everything, which the first migration takes away, and the
-- service role gets nothing.
alter default privileges in schema public grant all on tables to anon, authenticated;
alter default privileges in schema public grant all on sequences to anon, authenticated;
alter default privileges in schema public grant all on functions to anon, authenticated;

create publication supabase_realtime;
