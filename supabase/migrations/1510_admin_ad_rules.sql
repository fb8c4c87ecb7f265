-- The rules for ad clicks, invitations and points.

insert into public.admin_config
  (key, category, value_type, value_num, min_value, max_value, unit, description_en, description_cn)
values
  ('ads.click.base_points', 'ads', 'number', 1, 0, 1000, 'pts',
   'Points for one ad click', '每次广告点击的基础积分'),
  ('ads.click.dwell_seconds', 'ads', 'number', 5, 0, 600, 's',
   'How long an ad must be watched to count', '广告计分所需的停留时长'),
  ('ads.daily.max_per_user', 'ads', 'number', 20, 0, 1000, null,
   'Ad clicks that count per user and day', '每位用户每日计分的广告次数上限'),
  ('ads.multiplier.day300', 'ads', 'number', 1.5, 1, 10, '×',
   'Multiplier after 300 active days in a row', '连续活跃 300 天的积分倍率'),
  ('ads.multiplier.day600', 'ads', 'number', 2, 1, 10, '×',
   'Multiplier after 600 active days in a row', '连续活跃 600 天的积分倍率'),
  ('ads.multiplier.day900', 'ads', 'number', 3, 1, 10, '×',
   'Multiplier after 900 active days in a row', '连续活跃 900 天的积分倍率'),
  ('referral.tier1.points', 'referral', 'number', 100, 0, 100000, 'pts',
   'Points for a new member of the first circle', '第一商圈新成员的邀请奖励'),
  ('referral.tier2.points', 'referral', 'number', 50, 0, 100000, 'pts',
   'Points for a new member of the second circle', '第二商圈新成员的邀请奖励'),
  ('points.exchange_ratio', 'points', 'number', 100, 1, 100000, 'pts',
   'Points that are exchanged for one Quon', '兑换 1 Quon 所需的积分'),
  ('points.min_redemption', 'points', 'number', 1000, 0, 1000000, 'pts',
   'Fewest points that can be exchanged at once', '单次最低兑换积分'),
  ('points.decay_months', 'points', 'number', 12, 1, 120, null,
   'Months without activity after which points decay', '积分开始衰减前的不活跃月数');
