-- How stressful a user's mail was, week by week.

create table public.email_health_metrics (
  user_id uuid not null references public.users on delete cascade,
  week_start date not null,
  total_received integer not null,
  total_processed integer not null,
  anxiety_score integer not null check (anxiety_score between 0 and 100),
  -- `{sender, count}`, the worst first.
  top_anxiety_senders jsonb not null default '[]',
  ai_advice text,
  primary key (user_id, week_start)
);

alter table public.email_health_metrics enable row level security;

grant select on public.email_health_metrics to authenticated;

create policy "Owners read their weekly reports" on public.email_health_metrics
  for select to authenticated using (user_id = (select auth.uid()));
