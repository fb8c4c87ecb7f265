-- An older hosted project grants everything new in `public` to the roles of the API, and PostgreSQL lets
-- everyone call a new function. From here on, they may do only what a migration grants.

alter default privileges in schema public revoke all on tables from anon, authenticated, service_role;
alter default privileges in schema public revoke all on sequences from anon, authenticated, service_role;
alter default privileges in schema public revoke all on functions from anon, authenticated, service_role;
alter default privileges revoke execute on functions from public;

-- Internal tables and functions. The REST interface does not serve this schema; clients may enter it
-- only so that row rules can call the predicates that are granted to them one by one.
create schema private;
grant usage on schema private to anon, authenticated, service_role;
alter default privileges in schema private grant execute on functions to service_role;
