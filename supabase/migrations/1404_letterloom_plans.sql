-- The plans on show, and the operators' settings. Nothing is charged yet and no quota is applied.

create table public.email_plans (
  id uuid primary key default gen_random_uuid(),
  tier text not null unique check (tier in ('lite', 'pro', 'max', 'eternal')),
  name_cn text not null,
  name_en text not null,
  monthly_price_quon numeric not null check (monthly_price_quon >= 0),
  monthly_email_quota integer not null check (monthly_email_quota >= 0),
  monthly_ai_calls_quota integer not null check (monthly_ai_calls_quota >= 0),
  -- From 100 on: for ever.
  archive_years integer not null check (archive_years >= 0),
  -- Each line is a text or `{cn, en}`.
  features jsonb not null default '[]' check (jsonb_typeof(features) = 'array'),
  is_active boolean not null default true,
  display_order integer not null
);

create table public.email_subscriptions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  plan_id uuid not null references public.email_plans,
  status text not null default 'active' check (status in ('active', 'cancelled', 'expired')),
  created_at timestamptz not null default now()
);

create index on public.email_subscriptions (user_id, created_at desc);
create index on public.email_subscriptions (plan_id);

alter table public.email_plans enable row level security;
alter table public.email_subscriptions enable row level security;

grant select on public.email_plans, public.email_subscriptions to authenticated;

create policy "Users read the plans" on public.email_plans
  for select to authenticated using (true);
create policy "Owners read their subscriptions" on public.email_subscriptions
  for select to authenticated using (user_id = (select auth.uid()));

insert into public.email_plans
  (display_order, tier, name_cn, name_en, monthly_price_quon, monthly_email_quota, monthly_ai_calls_quota, archive_years, features)
values
  (1, 'lite', '轻量版', 'Lite', 0, 500, 100, 1,
   '[{"cn": "智能分类与总结", "en": "Sorting and summaries"}, {"cn": "3 选项回复", "en": "Three drafted replies"}]'),
  (2, 'pro', '专业版', 'Pro', 30, 5000, 1500, 5,
   '[{"cn": "包含轻量版全部功能", "en": "Everything in Lite"}, {"cn": "十倍邮件配额", "en": "Ten times the mail"}]'),
  (3, 'max', '旗舰版', 'Max', 90, 20000, 6000, 20,
   '[{"cn": "包含专业版全部功能", "en": "Everything in Pro"}, {"cn": "四倍 AI 调用", "en": "Four times the AI calls"}]'),
  (4, 'eternal', '永恒版', 'Eternal', 300, 100000, 30000, 100,
   '[{"cn": "包含旗舰版全部功能", "en": "Everything in Max"}, {"cn": "永久归档", "en": "Permanent archive"}]');

insert into public.admin_config (key, category, value_type, value_num, unit, description_en, description_cn)
select 'letterloom.' || key, 'letterloom', 'number', value, unit, english, chinese
from (values
  ('personal.free.monthly_email_quota', 500, null, 'Free plan: mails a month', '免费版每月邮件配额'),
  ('personal.free.monthly_ai_quota', 100, null, 'Free plan: AI calls a month', '免费版每月 AI 调用配额'),
  ('personal.pro.monthly_email_quota', 5000, null, 'Pro plan: mails a month', 'Pro 版每月邮件配额'),
  ('personal.pro.monthly_ai_quota', 1500, null, 'Pro plan: AI calls a month', 'Pro 版每月 AI 调用配额'),
  ('personal.pro.monthly_price_quon', 30, 'Quon', 'Pro plan: monthly price', 'Pro 版月费'),
  ('personal.pro.yearly_price_quon', 300, 'Quon', 'Pro plan: yearly price', 'Pro 版年费'),
  ('enterprise.team.max_mailboxes', 10, null, 'Team plan: most mailboxes', 'Team 版邮箱数上限'),
  ('enterprise.team.monthly_email_quota', 50000, null, 'Team plan: mails a month', 'Team 版每月邮件配额'),
  ('enterprise.team.monthly_ai_quota', 15000, null, 'Team plan: AI calls a month', 'Team 版每月 AI 调用配额'),
  ('enterprise.team.monthly_price_quon', 250, 'Quon', 'Team plan: monthly price', 'Team 版月费'),
  ('enterprise.team.yearly_price_quon', 2500, 'Quon', 'Team plan: yearly price', 'Team 版年费'),
  ('enterprise.business.max_mailboxes', 50, null, 'Business plan: most mailboxes', 'Business 版邮箱数上限'),
  ('enterprise.business.monthly_email_quota', 250000, null, 'Business plan: mails a month', 'Business 版每月邮件配额'),
  ('enterprise.business.monthly_ai_quota', 75000, null, 'Business plan: AI calls a month', 'Business 版每月 AI 调用配额'),
  ('enterprise.business.monthly_price_quon', 1000, 'Quon', 'Business plan: monthly price', 'Business 版月费'),
  ('enterprise.business.yearly_price_quon', 10000, 'Quon', 'Business plan: yearly price', 'Business 版年费'),
  ('archive.default_years', 1, 'yr', 'How long mail is archived by default', '默认归档年限'),
  ('archive.max_years', 100, 'yr', 'Longest archive', '最长归档年限'),
  ('draft.max_revisions', 5, null, 'Most revisions of one draft', '单份草稿的修改次数上限'),
  ('ai.cost_per_call_quon', 0.02, 'Quon', 'Cost of one AI call', '单次 AI 调用成本'),
  ('sync.poll_interval_seconds', 300, 's', 'Time between two polls of a mailbox', '邮箱轮询间隔')
) as setting (key, value, unit, english, chinese);

insert into private.jobs (name, every) values ('gmail-sync', '300 seconds');

-- The scheduler looks every minute, and a mailbox is polled daily at least.
update public.admin_config set min_value = 60, max_value = 86400 where key = 'letterloom.sync.poll_interval_seconds';

-- The one setting that takes effect.
create function private.apply_poll_interval() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.jobs set every = make_interval(secs => new.value_num)
  where name = 'gmail-sync';
  return null;
end;
$$;

create trigger apply_poll_interval after update of value_num on public.admin_config
  for each row when (new.key = 'letterloom.sync.poll_interval_seconds')
  execute function private.apply_poll_interval();
