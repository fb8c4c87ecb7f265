// The one text of the app's page and of the static /child-safety.html, which store reviewers and crawlers
// read without running scripts. The build imports this file too.

import { escapeHtml } from "../../platform/text/escapeHtml.ts";

export const POLICY_TITLE = "Child Safety Standards · Zumi Chat 儿童安全标准";

interface PolicySettings {
  publisherName: string;
  appPackageId: string;
  childSafetyEmail: string;
  childSafetyUpdatedOn: string;
}

const TIPLINE = `<a href="https://report.cybertip.org" target="_blank" rel="noopener noreferrer">NCMEC CyberTipline</a>`;

const english = (officer: string) => `
<h2>English</h2>
<h3>1. Zero-tolerance commitment</h3>
<p>Zumi Chat has <strong>zero tolerance for child sexual abuse and exploitation (CSAE)</strong>, including child
sexual abuse material (CSAM). We remove such content, close the accounts behind it for good, and report them to the
authorities.</p>
<h3>2. Prohibited content &amp; conduct</h3>
<ul>
  <li>Any picture, video, sound or text that sexualizes a minor, whether real, drawn or made with AI.</li>
  <li>Grooming: seeking a minor's trust for a sexual purpose.</li>
  <li>Asking a minor for intimate material, or threatening to share it.</li>
  <li>Offering, advertising or arranging the trafficking or exploitation of a child.</li>
  <li>Promoting such abuse, or linking to it.</li>
</ul>
<h3>3. Detection &amp; moderation</h3>
<ul>
  <li>The text of a chat message is checked automatically before it is sent.</li>
  <li>Every post and comment is tied to an account.</li>
  <li>Calls and comments are rate-limited, to hinder unwanted contact.</li>
  <li>A person reviews every report about a child, ahead of all others.</li>
  <li>Confirmed content is removed, and evidence is kept as the law requires.</li>
</ul>
<h3>4. Reporting CSAE / CSAM</h3>
<p>If a child is in danger, call the emergency services first. Do not copy or forward the material. Then tell us:</p>
<ul>
  <li>In the app, open <a href="/home/feedback?from=child-safety">Feedback</a> and begin your message with <strong>Report</strong>:
  <strong>Child safety</strong>.</li>
  <li>Write to our child-safety officer at ${officer}.</li>
  <li>Report to the ${TIPLINE} or to your local police.</li>
</ul>
<p>We review a report within 24 hours, remove confirmed content at once, and never tell the reported person who
reported them.</p>
<h3>5. Compliance</h3>
<p>We follow the child-protection laws of the places where we operate, including the reporting duty of
18 U.S.C. § 2258A, as well as Google Play's Child Safety Standards policy and the App Store Review Guidelines.</p>`;

const chinese = (officer: string) => `
<h2>中文</h2>
<h3>1. 零容忍承诺</h3>
<p>Zumi Chat 对<strong>儿童性虐待与性剥削（CSAE）零容忍</strong>，包括儿童性虐待材料（CSAM）。我们会删除此类内容，永久关闭相关账号，并向主管机关报告。</p>
<h3>2. 禁止的内容与行为</h3>
<ul>
  <li>任何将未成年人性化的图片、视频、声音或文字，无论是真实、绘制还是由 AI 生成。</li>
  <li>诱骗：出于性目的骗取未成年人的信任。</li>
  <li>向未成年人索取私密内容，或以传播相要挟。</li>
  <li>提供、宣传或安排对儿童的贩运或剥削。</li>
  <li>宣扬上述行为，或提供相关链接。</li>
</ul>
<h3>3. 检测与审核机制</h3>
<ul>
  <li>聊天文字在发送前经过自动检查。</li>
  <li>每条内容和评论都对应一个账号。</li>
  <li>通话和评论设有频率限制，以减少骚扰。</li>
  <li>涉及儿童的举报均由人工优先审核。</li>
  <li>违规内容一经确认即删除，并依法保存证据。</li>
</ul>
<h3>4. 如何举报 CSAE / CSAM</h3>
<p>如有儿童正处于危险之中，请先报警。请勿复制或转发相关材料，并通过以下方式告知我们：</p>
<ul>
  <li>在应用内打开<a href="/home/feedback?from=child-safety">意见反馈</a>，以「<strong>举报</strong>：<strong>儿童安全</strong>」开头留言。</li>
  <li>致信儿童安全负责人：${officer}。</li>
  <li>向 ${TIPLINE} 或当地警方举报。</li>
</ul>
<p>我们会在 24 小时内审核举报，确认后立即删除内容，且绝不向被举报人透露举报人的身份。</p>
<h3>5. 法律合规</h3>
<p>我们遵守运营所在地的儿童保护法律（包括美国法典第 18 编第 2258A 条的报告义务），以及 Google Play 儿童安全标准政策和 App Store 审核指南。</p>`;

export function policyHtml(settings: PolicySettings): string {
  const publisher = escapeHtml(settings.publisherName);
  const mailbox = escapeHtml(settings.childSafetyEmail);
  const officer = `<a href="mailto:${mailbox}">${mailbox}</a>`;
  return `
<header>
  <h1 data-tab-title="${POLICY_TITLE}">Child Safety Standards · 儿童安全标准</h1>
  <p><strong>Zumi Chat</strong> (${escapeHtml(settings.appPackageId)}) · ${publisher} ·
  Last updated ${escapeHtml(settings.childSafetyUpdatedOn)}</p>
</header>
<section lang="en">${english(officer)}</section>
<section lang="zh">${chinese(officer)}</section>
<footer>
  <p>© ${publisher}. All rights reserved.</p>
  <p>Child Safety Officer: ${officer}</p>
</footer>`;
}
