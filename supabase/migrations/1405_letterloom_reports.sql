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

-- Stores last week's figures of every user who got mail in it, without advice. An urgent mail that is still unread
-- weighs most in the score.
create function private.report_mail_week(p_time_zone text) returns void
language sql set search_path = '' as $$
  with week as (
    select date_trunc('week', now() at time zone p_time_zone) - interval '1 week' as monday
  ), senders as (
    select mail.user_id, monday::date, mail.from_addr,
      count(*) as received,
      count(*) filter (where not is_unread) as processed,
      count(*) filter (where is_urgent) as urgent,
      sum(case when is_urgent and is_unread then 10 when is_urgent then 2 when is_unread then 1 else 0 end) as stress
    from week
    join public.email_messages mail
      on received_at >= monday at time zone p_time_zone
      and received_at < (monday + interval '1 week') at time zone p_time_zone
    join (select id, ai_priority in ('need_action', 'high') as is_urgent from public.email_threads) thread
      on thread.id = mail.thread_id
    where not is_outgoing and not exists (
      select from public.email_health_metrics report
      where report.user_id = mail.user_id and report.week_start = monday::date
    )
    group by 1, 2, 3
  )
  insert into public.email_health_metrics
    (user_id, week_start, total_received, total_processed, anxiety_score, top_anxiety_senders)
  select user_id, monday, sum(received), sum(processed), least(sum(stress), 100),
    jsonb_path_query_array(
      coalesce(
        jsonb_agg(jsonb_build_object('sender', from_addr, 'count', urgent) order by urgent desc) filter (where urgent > 0),
        '[]'
      ),
      '$[0 to 4]'
    )
  from senders
  group by 1, 2
  on conflict do nothing;
$$;

-- At noon in UTC the week has ended in every time zone.
insert into private.jobs (name, at_time, on_weekday) values ('email-weekly-report', '12:00', 1);
