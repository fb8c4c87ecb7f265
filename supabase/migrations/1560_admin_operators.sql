-- What the platform console may read and write of other features' tables.

-- `administers_platform` as a refusal, for procedures and for server functions, which carry no token.
create function private.require_operator(p_user_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if not exists (
    select from public.admin_sessions where user_id = p_user_id and revoked_at is null and expires_at > now()
  ) then
    raise 'no_session';
  elsif not public.is_platform_admin(p_user_id) then
    raise 'not_platform_admin';
  end if;
end;
$$;

grant select on public.compliance_keywords, public.compliance_responses, public.compliance_log to authenticated;
grant insert (id, category, keyword, severity, action, region_scope, enabled), update (enabled), delete
  on public.compliance_keywords to authenticated;

create trigger insert_once before insert on public.compliance_keywords
  for each row when (current_user = 'authenticated') execute function private.insert_once();

alter table public.compliance_keywords
  add check (length(keyword) <= 200), add check (length(action) <= 32), add check (length(region_scope) <= 16);

create policy "Platform administrators keep the keywords" on public.compliance_keywords
  for all to authenticated using ((select private.administers_platform()));
create policy "Platform administrators read the replies" on public.compliance_responses
  for select to authenticated using ((select private.administers_platform()));
create policy "Platform administrators read the hits" on public.compliance_log
  for select to authenticated using ((select private.administers_platform()));

create function public.agreement_acceptance_counts()
returns table (agreement_key text, version text, acceptances bigint)
language sql stable security definer set search_path = '' as $$
  select private.require_operator(auth.uid());
  select agreement_key, version, count(*) from public.user_agreement_acceptances group by 1, 2 order by 1, 2;
$$;

-- Nothing is sold without terms, so the last version in force goes only with `p_stops_sale`. Two operators may each
-- switch off one of the last two, and the second is asked.
create function public.switch_agreement(p_id uuid, p_enabled boolean, p_stops_sale boolean default false) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_key text;
  v_on_sale boolean;
begin
  perform private.require_operator(auth.uid());
  select agreement_key into strict v_key from public.legal_agreements where id = p_id;
  perform from public.legal_agreements where agreement_key = v_key order by id for update;
  v_on_sale := exists (select from private.agreement_in_force(v_key, 'en'));

  update public.legal_agreements set enabled = p_enabled where id = p_id;
  if v_on_sale and not p_stops_sale and not exists (select from private.agreement_in_force(v_key, 'en')) then
    raise 'last_in_force';
  end if;
end;
$$;

-- The table holds addresses and tokens, so operators get only the number.
create function public.count_gmail_accounts() returns bigint
language sql stable security definer set search_path = '' as $$
  select private.require_operator(auth.uid());
  select count(*) from public.user_external_accounts where platform = 'gmail';
$$;

-- One row for each user who is a partner. An approval counts for good; otherwise the newest application does.
create function public.partner_figures()
returns table (user_id uuid, kyc_status text, inflow_total numeric, inflow_30_days numeric)
language sql stable security definer set search_path = '' as $$
  select private.require_operator(auth.uid());
  select
    partner.id,
    coalesce((
      select status from public.institutional_kyc_applications where user_id = partner.id
      order by status = 'approved' desc, created_at desc limit 1
    ), 'none'),
    coalesce(sum(amount), 0),
    coalesce(sum(amount) filter (where created_at >= now() - interval '720 hours'), 0)
  from (select distinct partner_user_id from public.external_partners) partner (id)
  left join public.wallet_transfers on to_user_id = partner.id and status = 'succeeded'
  group by partner.id order by partner.id;
$$;

grant execute on function
  public.agreement_acceptance_counts, public.switch_agreement, public.count_gmail_accounts, public.partner_figures
to authenticated;
