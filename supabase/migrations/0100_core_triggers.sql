-- Trigger functions that any table may use.

-- create trigger touch_updated_at before update on <table>
--   for each row execute function private.touch_updated_at();
create function private.touch_updated_at() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.updated_at := now();
  return new;
end;
$$;

-- For the rules that neither a grant nor a policy can state: a column that only some of a row's
-- writers may set, or one that must keep its value. The trigger's WHEN clause names the forbidden
-- case, and its argument is the error message.
create function private.refuse_write() returns trigger
language plpgsql set search_path = '' as $$
begin
  raise insufficient_privilege using message = tg_argv[0];
end;
$$;
