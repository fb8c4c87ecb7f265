-- Takes away all that My AI acts with, and gives the amount that went back to the main wallet.
create function private.kill_my_ai(p_user_id uuid) returns numeric
language plpgsql set search_path = '' as $$
declare
  -- First, for its lock: no charge, signature or grant gets in between.
  v_drained constant numeric := private.drain_ai_wallet(p_user_id);
begin
  update public.ai_authorizations set revoked_at = now() where user_id = p_user_id and revoked_at is null;
  update public.ai_contracts set revoked_at = now() where user_id = p_user_id and revoked_at is null;

  perform private.end_async_task(id, null)
  from public.async_tasks where user_id = p_user_id and status in ('pending', 'running');

  insert into public.ai_execution_wallets as wallet (user_id, ai_id, balance, killed_at)
  select user_id, zumi_number || '*', 0, now() from public.users where user_id = p_user_id
  on conflict (user_id) do update set killed_at = coalesce(wallet.killed_at, excluded.killed_at);
  return v_drained;
end;
$$;
