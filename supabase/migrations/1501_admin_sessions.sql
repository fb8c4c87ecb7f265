-- Opens a session in the highest tier for which the user holds a grant, or says why not.
create function private.open_admin_session(
  p_user_id uuid, p_session_id uuid, p_password text, out session_id uuid, out refusal text
)
language plpgsql set search_path = '' as $$
declare
  granted_tier text := (
    select tier from public.admin_roles
    where user_id = p_user_id and revoked_at is null
    order by tier = 'platform' desc
    limit 1
  );
begin
  refusal := case
    when granted_tier is null then 'not_admin'
    else private.refuse_secondary_password(p_user_id, p_password)
  end;
  if refusal is not null then return; end if;

  insert into public.admin_sessions (user_id, session_id, admin_tier, expires_at)
  values (p_user_id, p_session_id, granted_tier, now() + interval '30 minutes')
  returning id into session_id;
end;
$$;
