-- What the platform console may read and write of other features' tables.

-- `administers_module` as a refusal, for procedures. A server function, which carries no token, names the caller's session.
create function private.require_operator(
  p_module public.admin_module, p_session_id uuid default private.my_session_id()
) returns void
language plpgsql stable set search_path = '' as $$
begin
  if not private.has_admin_session(p_session_id) then
    raise 'no_session';
  elsif not private.session_administers(p_session_id, p_module) then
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
  for all to authenticated using ((select private.administers_module('content_moderation')));
create policy "Platform administrators read the replies" on public.compliance_responses
  for select to authenticated using ((select private.administers_module('content_moderation')));
create policy "Platform administrators read the hits" on public.compliance_log
  for select to authenticated using ((select private.administers_module('content_moderation')));

create function public.agreement_acceptance_counts()
returns table (agreement_key text, version text, acceptances bigint)
language sql stable security definer set search_path = '' as $$
  select private.require_operator('*');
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
  perform private.require_operator('*');
  select agreement_key into strict v_key from public.legal_agreements where id = p_id;
  perform from public.legal_agreements where agreement_key = v_key order by id for update;
  v_on_sale := exists (select from private.agreement_in_force(v_key, 'en'));

  update public.legal_agreements set enabled = p_enabled where id = p_id;
  if v_on_sale and not p_stops_sale and not exists (select from private.agreement_in_force(v_key, 'en')) then
    raise 'last_in_force';
  end if;
end;
$$;

-- How many an app has, for the operators of the hub, who see no row of them.
create function public.apps_hub_count(p_app text) returns bigint
language sql stable security definer set search_path = '' as $$
  select private.require_operator('apps_hub');
  select case p_app
    when 'numbers' then (select count(*) from public.number_marketplace)
    when 'vip' then (select count(*) from public.user_profiles where vip_level <> 'none')
    when 'letterloom' then (select count(*) from public.user_external_accounts where platform = 'gmail')
  end;
$$;

-- One row for each user who is a partner.
create function public.partner_figures()
returns table (user_id uuid, kyc_status text, inflow_total numeric, inflow_30_days numeric)
language sql stable security definer set search_path = '' as $$
  select private.require_operator('*');
  select
    partner.id,
    coalesce(private.institution_status(partner.id), 'none'),
    coalesce(sum(amount), 0),
    coalesce(sum(amount) filter (where created_at >= now() - interval '720 hours'), 0)
  from (select distinct partner_user_id from public.external_partners) partner (id)
  left join public.wallet_transfers on to_user_id = partner.id and status = 'succeeded'
  group by partner.id order by partner.id;
$$;

grant execute on function
  public.agreement_acceptance_counts, public.switch_agreement, public.apps_hub_count, public.partner_figures
to authenticated;
