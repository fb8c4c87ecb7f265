/*
 * Fits PasswordForm to changing a password that exists already. Any of the three fields left empty
 * counts as a gap, and a failure is explained inside the form, not in a toast.
 */
import { explainFailure } from "@/core/backend/explainFailure";
import { type DialogState, PasswordForm } from "./PasswordForm";

const WORDS = {
  title: "修改二级密码",
  description: "请输入当前密码并设置一个新密码",
  save: "确认修改",
  saved: "✅ 密码已更新",
};

/** The settings' dialog, which always asks for the current password. */
export function ChangeSecondaryPasswordDialog(dialog: DialogState) {
  return (
    <PasswordForm
      {...dialog}
      asksCurrent
      words={WORDS}
      findGap={(passwords) => (Object.values(passwords).includes("") ? "请填写所有字段" : undefined)}
      onFailure={explainFailure}
    />
  );
}
