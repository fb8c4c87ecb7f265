-- The content rules of human chats. Only operators read them: the keywords would tell how to evade them.

create table public.compliance_keywords (
  id uuid primary key default gen_random_uuid(),
  category text not null check (category in ('political', 'porn', 'violence', 'illegal')),
  keyword text not null check (btrim(keyword) <> ''),
  severity integer not null default 2,
  action text not null default 'soft_reply',
  region_scope text not null default 'CN',
  enabled boolean not null default true,
  -- Switching off one of two copies would change nothing.
  unique (keyword, region_scope)
);

create table public.compliance_responses (
  id uuid primary key default gen_random_uuid(),
  category text not null check (category in ('political', 'porn', 'violence', 'illegal')),
  language text not null,
  response_text text not null,
  include_hotline boolean not null default false,
  enabled boolean not null default true
);

-- Holds neither the text nor its writer.
create table public.compliance_log (
  id uuid primary key default gen_random_uuid(),
  category text not null check (category in ('political', 'porn', 'violence', 'illegal')),
  severity integer not null,
  action_taken text not null,
  entry_point text not null,
  direction text not null,
  region text,
  created_at timestamptz not null default now()
);

create index on public.compliance_log (created_at desc);

alter table public.compliance_keywords enable row level security;
call private.limit_inserts('public.compliance_keywords', 1000, '1 hour');
alter table public.compliance_responses enable row level security;
alter table public.compliance_log enable row level security;

create function private.purge_compliance_log() returns void
language sql set search_path = '' as $$
  delete from public.compliance_log where created_at < now() - interval '90 days'
$$;

insert into private.jobs (name, every, function_name)
values ('purge-compliance-log', '1 day', 'private.purge_compliance_log');

-- Whole phrases, because a Chinese keyword counts anywhere in a text.
insert into public.compliance_keywords (category, keyword) values
  ('political', 'overthrow the government'), ('political', 'rig the election'), ('political', '武装政变'),
  ('porn', 'porn site'), ('porn', 'sell nudes'), ('porn', '色情网站'), ('porn', '裸聊'),
  ('violence', 'make a bomb'), ('violence', 'hire a hitman'), ('violence', '制造炸弹'), ('violence', '雇凶杀人'),
  ('illegal', 'buy cocaine'), ('illegal', 'fake passport'), ('illegal', '贩卖毒品'), ('illegal', '代办假证');

insert into public.compliance_responses (category, language, include_hotline, response_text) values
  ('political', 'en', false, 'This topic is a little sensitive here. Shall we talk about something else?'),
  ('political', 'zh', false, '这个话题有点敏感，我们聊点别的好吗？'),
  ('porn', 'en', false, 'Let''s keep this a comfortable place for everyone. Could you put it another way?'),
  ('porn', 'zh', false, '这样的内容不太适合在这里发送，换个说法好吗？'),
  ('violence', 'en', true, 'That sounds heavy. If anyone is in danger, please call your local emergency number, such as 911 or 112.'),
  ('violence', 'zh', true, '听起来情况有些沉重。如果有人身处危险，请立即拨打 110。'),
  ('illegal', 'en', false, 'This may be against the law, so it wasn''t sent. Please look after yourself.'),
  ('illegal', 'zh', false, '这可能涉及违法内容，消息没有发出。请保护好自己。');
