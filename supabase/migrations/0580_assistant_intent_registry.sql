-- Everything that My AI can be asked to do. Each feature inserts the intents that it serves.

create table public.intent_registry (
  intent_code text primary key,
  name_cn text not null,
  name_en text not null,
  -- The card that draws the intent's result.
  result_type text,
  risk_level text not null default 'low' check (risk_level in ('low', 'medium', 'high')),
  -- The identity level that the user must have reached.
  required_kyc_level smallint not null default 0 check (required_kyc_level >= 0),
  app_id text,
  -- Whether My AI may carry it out in that app, and pay for it, within the user's grant.
  apps_hub_executable boolean not null default false,
  check (app_id is not null or not apps_hub_executable)
);

alter table public.intent_registry enable row level security;

grant select on public.intent_registry to authenticated;

create policy "Users read the intents" on public.intent_registry for select to authenticated using (true);

insert into public.intent_registry
  (intent_code, name_cn, name_en, risk_level, required_kyc_level, app_id, apps_hub_executable)
values
  ('apps.stock.trade', '买卖股票', 'Trade stocks', 'high', 2, 'apps:stock', true),
  ('apps.crypto.trade', '买卖加密货币', 'Trade crypto', 'high', 2, 'apps:crypto', true),
  ('apps.shop.order', '购买商品', 'Buy goods', 'medium', 1, 'apps:shop', true),
  ('apps.travel.book', '预订行程', 'Book a trip', 'medium', 1, 'apps:travel', true),
  ('apps.takeaway.order', '点外卖', 'Order a takeaway', 'low', 1, 'apps:takeaway', true),
  ('apps.ride.hail', '叫车', 'Hail a ride', 'low', 1, 'apps:ride', true),
  ('apps.service.book', '预约生活服务', 'Book a service', 'medium', 1, 'apps:service', true),
  ('apps.digital.subscribe', '订阅数字内容', 'Subscribe to digital content', 'low', 1, 'apps:digital', true),
  ('apps.ticket.buy', '购票', 'Buy tickets', 'medium', 1, 'apps:ticket', true),
  ('apps.edu.enrol', '报名课程', 'Enrol in a course', 'medium', 1, 'apps:edu', true);
